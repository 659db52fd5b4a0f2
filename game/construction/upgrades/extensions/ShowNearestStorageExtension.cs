namespace Vantor.Game;

/// <summary>
/// Answers the request of a storage to be enlarged. A full one says so with the text NAME_full, and if it cannot grow now, NAME_spare tells how
/// to make room.
/// </summary>
public class ShowNearestStorageExtension : ShowNearestExtension<PlayerItems.Storage, StorageExtensionData>
{
    const float LongMessageTime = 4.5f;

    /// <summary>Goods come a few at a time, so a storage with less room than this often takes no more.</summary>
    const int LeastRoom = 10;

    [Stored, Description("the text NAME_spare of a storage is left out until its condition here is met")]
    Dictionary<string, UnlockCondition> spareRequired = [];

    string refusal;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        PlayerItems.Storage.OnUpgradeRequested += OnUpgradeRequested;
    }

    protected override void WhenDestroyed() => PlayerItems.Storage.OnUpgradeRequested -= OnUpgradeRequested;

    protected override void SetSuccessfulView(StorageExtensionData data)
    {
        // The request often follows a tap on another building, so the refusal names the storage.
        if (data.MissingLevel is { } level)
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
        List<string> message = [];
        var isFull = !storage.Unlimited && storage.Capacity - storage.CurrentWeight < LeastRoom;
        Add(storage.StorageName + "_full", isFull);
        if (refusal != null)
            message.Add(refusal);
        var canSpare = spareRequired.GetValueOrDefault(storage.StorageName) is not { } condition || condition.IsUnlocked(false);
        Add(storage.StorageName + "_spare", isFull && refusal != null && canSpare);
        if (message.Count > 0)
            SoaringText.Show(string.Join('\n', message), refusal != null && isFull ? LongMessageTime : MessageTime);

        void Add(string key, bool isWanted)
        {
            if (isWanted && Language.Has(key))
                message.Add(key.Localize());
        }
    }
}
