namespace Vantor.Game;

/// <summary>Enlarges a storage.</summary>
public class UpgradeStorageExtension : UpgradeExtension<PlayerItems.Storage, StorageExtensionData>
{
    protected override void OnActivated()
    {
        base.OnActivated();
        // A load activates the upgrades too.
        if (Calculator != null && Owner.Player.IsLoaded && Owner.ViewObject != null)
            ExtensionData.GetKey().CallUpgraded(Owner.ViewGameObject);
    }
}
