namespace Vantor.SDK;

/// <summary>True once the content is downloaded. Until then it checks again every `retryDelay` seconds.</summary>
public class ConditionAddressable : Condition
{
    [Stored, Description("seconds between two checks")] int retryDelay = 30;
    [Stored] ContentLabel[] assetLabels = [];
    [Stored] ContentReference[] assetReferences = [];
    bool isInitialized;

    /// <summary>The labels, or the references if there are no labels.</summary>
    public IReadOnlyList<object> AssetKeys => assetLabels.Length > 0 ? assetLabels : assetReferences;

    protected override void OnInit()
    {
        Log($"OnInit called. Checking {AssetKeys.Count} keys.");
        isInitialized = true;
        CheckDownloadState();
    }

    protected override void OnDeInit()
    {
        Log("OnDeInit called. Removing from delay queue.");
        isInitialized = false;
        Delay.RemoveQueue(this);
    }

    async void CheckDownloadState()
    {
        if (!isInitialized)
        {
            Log("CheckDownloadState skipped — condition not initialized.");
            return;
        }
        Log($"Starting download state check for {AssetKeys.Count} keys: {AssetKeys.ToStringElements(true)}");
        var locations = ContentStore.Locations(AssetKeys);
        await locations.Task;
        if (locations.Status != ContentStatus.Succeeded)
        {
            EngineLog.Error("[ConditionAddressable] Failed to load resource locations. Error: " + locations.Error?.Message);
            locations.Release();
            if (isInitialized)
                Retry($"Scheduling retry after location/size error in {retryDelay} seconds...");
            return;
        }
        var keys = locations.Result.Select(location => location.PrimaryKey);
        Log($"Resolved {keys.Length} locations.");
        locations.Release();
        Apply(await IsDownloaded(keys));
    }

    static async Task<bool> IsDownloaded(string[] keys)
    {
        var download = ContentStore.Size(keys);
        await download.Task;
        var isKnown = download.Status == ContentStatus.Succeeded;
        var size = download.Result;
        if (isKnown)
            Log(string.Create(CultureInfo.InvariantCulture, $"Download size check result: {size} bytes ({size / 1048576f:F2} MB)"));
        else
            EngineLog.Error("[ConditionAddressable] Failed to get download size. Error: " + download.Error?.Message);
        download.Release();
        var isDownloaded = isKnown && size == 0;
        Log($"Condition result: IsDownloaded = {isDownloaded} (contentSize == 0)");
        return isDownloaded;
    }

    void Apply(bool isDownloaded)
    {
        IsTrue = isDownloaded;
        Log($"Condition state updated: IsTrue = {IsTrue}");
        if (IsTrue)
            Log("Condition satisfied — no further checks needed.");
        else if (isInitialized)
            Retry($"Scheduling retry in {retryDelay} seconds...");
    }

    void Retry(string message)
    {
        Log(message);
        Delay.CallInQueueLate(CheckDownloadState, this, retryDelay, []);
    }

    static void Log(string text) => GlobalLog.Send("[ConditionAddressable] " + text, LogSource.AddressableContent);
}
