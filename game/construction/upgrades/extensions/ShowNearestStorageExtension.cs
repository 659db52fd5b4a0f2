namespace Vantor.Game;

/// <summary>Answers the request of a storage to be enlarged. A full one says so with the text NAME_full.</summary>
public class ShowNearestStorageExtension : ShowNearestExtension<PlayerItems.Storage, StorageExtensionData>
{
    string refusal;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        PlayerItems.Storage.OnUpgradeRequested += OnUpgradeRequested;
    }

    protected override void WhenDestroyed() => PlayerItems.Storage.OnUpgradeRequested -= OnUpgradeRequested;

    protected override void SetSuccessfulView(StorageExtensionData data)
    {
        // The request often follows a tap on another building, so the refusal has to name the storage.
        var level = data.Extension.GetNeededLevel();
        if (Player.Current.level < level && level <= PlayerExperience.Maxlevel)
            view = () => refusal = Language.Get("storage_low_level", data.Storage.StorageName.Localize(), $"{level}");
        else
            base.SetSuccessfulView(data);
    }

    protected override void SetFailedView() => view = () => refusal = "site_max_level".Localize();

    void OnUpgradeRequested(PlayerItems.Storage storage)
    {
        refusal = null;
        Show(storage);

        // The message comes last, because a window that opens would hide it.
        var fullKey = storage.StorageName + "_full";
        var message = refusal;
        if (storage.IsFull && Language.Has(fullKey))
            message = refusal == null ? fullKey.Localize() : $"{fullKey.Localize()}\n{refusal}";
        if (message != null)
            SoaringText.Show(message, MessageTime);
    }
}
