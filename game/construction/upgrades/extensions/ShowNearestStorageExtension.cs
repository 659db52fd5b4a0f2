namespace Vantor.Game;

/// <summary>Answers the request of a full storage to be enlarged.</summary>
public class ShowNearestStorageExtension : ShowNearestExtension<PlayerItems.Storage, StorageExtensionData>
{
    protected override void WhenCreated()
    {
        base.WhenCreated();
        PlayerItems.Storage.OnUpgradeRequested += Show;
    }

    protected override void WhenDestroyed() => PlayerItems.Storage.OnUpgradeRequested -= Show;
}
