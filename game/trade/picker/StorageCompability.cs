namespace Vantor.Game;

/// <summary>The figures of a storage that may be null, which has 0 of each.</summary>
public static class StorageCompability
{
    public static double GetCapacity(this PlayerItems.Storage storage) => storage?.Capacity ?? 0;

    public static double GetCapacityFromBonus(this PlayerItems.Storage storage) => storage?.GetBonusCapacity ?? 0;

    public static double GetCurrentWeight(this PlayerItems.Storage storage) => storage?.CurrentWeight ?? 0;
}
