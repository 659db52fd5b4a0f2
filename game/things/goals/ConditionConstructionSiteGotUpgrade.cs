namespace Vantor.Game;

/// <summary>True once any storage of the player has been enlarged.</summary>
public class ConditionConstructionSiteGotUpgrade : ConditionPlayer
{
    protected override void OnLoaded(Player player)
    {
        OnUnloaded(player);
        PlayerItems.Storage.OnCapacityChanged += OnCapacityChanged;
        IsTrue |= Array.Exists(player.Items().Storages, IsEnlarged);
    }

    protected override void OnUnloaded(Player player) => PlayerItems.Storage.OnCapacityChanged -= OnCapacityChanged;

    static bool IsEnlarged(PlayerItems.Storage storage) => storage.AdditionalBaseCapacity > 0;

    void OnCapacityChanged(PlayerItems.Storage storage, double previous, double current) => IsTrue |= IsEnlarged(storage);
}
