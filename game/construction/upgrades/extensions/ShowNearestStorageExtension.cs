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

    protected override void SetSuccessfulView(StorageExtensionData data)
    {
        // The request often follows a tap on another building, so the refusal has to name the storage.
        var level = data.Extension.GetNeededLevel();
        if (Player.Current.level < level && level <= PlayerExperience.Maxlevel)
            view = () => SoaringText.Show(Language.Get("storage_low_level", data.Storage.StorageName.Localize(), $"{level}"), MessageTime);
        else
            base.SetSuccessfulView(data);
    }
}
