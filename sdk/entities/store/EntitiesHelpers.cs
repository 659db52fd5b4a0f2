namespace Vantor.SDK;

public static class EntitiesHelpers
{
    /// <summary>The player's entity store.</summary>
    public static PlayerEntities Entities(this Player player) => PlayerEntities.Get(player);
}
