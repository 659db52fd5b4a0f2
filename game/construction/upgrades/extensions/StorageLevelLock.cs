namespace Vantor.Game;

/// <summary>Locks the button that enlarges the storage of a warehouse window until the player has the level for it, and names that level.</summary>
public class StorageLevelLock : SceneComponent
{
    [Stored, Description("the window whose storage it follows; other windows call Refresh")] UIStorageBase owner;
    [Stored, MayBeLeftOut, Description("its modes are open and locked, in this order")] ModeSwitcher modes;
    [Stored, MayBeLeftOut] Text level;

    public void Refresh(PlayerItems.Storage storage)
    {
        var missing = StorageExtensionCalculator.Instance.FindNearest(storage)?.MissingLevel;
        modes.Mode = missing == null ? 0 : 1;
        level.text = Language.Get("level_num", $"{missing}");
    }

    protected override void WhenCreated()
    {
        if (owner != null)
            owner.OnStorageSelect += Refresh;
    }

    protected override void WhenDestroyed()
    {
        if (owner != null)
            owner.OnStorageSelect -= Refresh;
    }
}
