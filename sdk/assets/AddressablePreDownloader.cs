namespace Vantor.SDK;

/// <summary>Downloads content in the background, without asking, as soon as its condition holds for the player.</summary>
public class AddressablePreDownloader : SceneComponent
{
    const float BatchDelay = 0.5f;

    [Stored, Description("what to download, and when")]
    Content[] contents = [];

    readonly HashSet<Content> downloaded = [], downloadQueue = [];
    Coroutine delay;

    public IReadOnlyCollection<Content> Downloaded => downloaded;

    protected override void WhenCreated()
    {
        var isLoaded = Player.Current != null && Player.Current.IsLoadedSuccessfully;
        Log($"Awake called. Player loaded: {isLoaded}");
        if (isLoaded)
            Init();
        Player.OnUnload += OnPlayerUnload;
        Player.OnAfterLoaded += OnPlayerLoaded;
    }

    protected override void WhenDestroyed()
    {
        Log("OnDestroy called. Cleaning up events.");
        Player.OnUnload -= OnPlayerUnload;
        Player.OnAfterLoaded -= OnPlayerLoaded;
        // Unsubscribe, because the conditions outlive this component.
        Deinit();
    }

    static void Log(string text) => GlobalLog.Send("[AddressablePreDownloader] " + text, LogSource.AddressableContent);
    static void LogWarning(string text) => GlobalLog.Send("[AddressablePreDownloader] " + text, LogSource.AddressableContent, LogLevel.Warning);
    static void LogError(string text) => GlobalLog.Send("[AddressablePreDownloader] " + text, LogSource.AddressableContent, LogLevel.Error);

    void OnPlayerLoaded(Player player, bool isFirst)
    {
        if (!player.IsCurrent)
            return;
        Log("Player loaded. Re-initializing pre-downloader.");
        Init();
    }

    void OnPlayerUnload(Player player)
    {
        Log("Player unloading. Deinitializing pre-downloader.");
        Deinit();
    }

    void Init()
    {
        Log($"Initializing. Content count: {contents.Length}");
        Content.OnReady += OnContentReady;
        foreach (var content in contents)
            content.Init();
    }

    void Deinit()
    {
        Log($"Deinitializing. Releasing {downloaded.Count} downloaded contents.");
        Content.OnReady -= OnContentReady;
        foreach (var content in contents)
            content.Deinit();
        downloaded.Clear();
        downloadQueue.Clear();
    }

    void OnContentReady(Content content)
    {
        if (downloaded.Contains(content))
        {
            LogWarning("Content already downloaded. Skipping. Keys: " + content.AssetKeys.ToStringElements(true));
            content.Deinit();
            return;
        }
        downloadQueue.Add(content);
        Log($"Content added to download queue. Queue size: {downloadQueue.Count}");
        delay ??= StartCoroutine(DelayDownload());
    }

    IEnumerator DelayDownload()
    {
        Log("Delaying download start by 0.5s to batch requests...");
        yield return Yield.Seconds(BatchDelay);
        delay = null;
        Log("Starting batch download coroutine.");
        StartCoroutine(DownloadBatch());
    }

    IEnumerator DownloadBatch()
    {
        Content[] batch = [.. downloadQueue];
        downloadQueue.Clear();
        Log($"Starting download for {batch.Length} content items.");
        var keys = new List<object>();
        foreach (var content in batch)
            keys.AddRange(content.AssetKeys);
        Log($"Resolving {keys.Count} keys: {keys.ToStringElements(true)}");

        var locations = ContentStore.Locations(keys);
        yield return locations;
        if (locations.Status != ContentStatus.Succeeded)
        {
            LogError("Failed to load resource locations. Error: " + locations.Error?.Message);
            locations.Release();
            yield break;
        }
        var files = locations.Result.Select(static location => location.PrimaryKey);
        Log($"Resolved {files.Length} locations.");
        locations.Release();

        var request = ContentStore.Size(files);
        yield return request;
        var size = request.Status == ContentStatus.Succeeded ? request.Result : -1;
        if (size >= 0)
            Log($"Total download size: {size} bytes ({AddressableDownloader.Megabytes(size)} MB)");
        else
            LogWarning("Could not get download size. Error: " + request.Error?.Message);
        request.Release();
        if (size < 0)
        {
            LogError("Aborting download due to unknown size.");
            yield break;
        }
        if (size == 0)
            Log("No remote content to download (size = 0). Skipping.");
        else
        {
            Log($"Starting download of {size} bytes...");
            var download = ContentStore.Download(files);
            yield return download;
            var isThere = download.Status == ContentStatus.Succeeded;
            if (isThere)
                Log("Download SUCCEEDED.");
            else
                LogError("Download FAILED. Error: " + download.Error?.Message);
            download.Release();
            if (!isThere)
                yield break;
        }
        foreach (var content in batch)
        {
            downloaded.Add(content);
            Log("Marked content as downloaded. Keys: " + content.AssetKeys.ToStringElements(true));
        }
        Log($"Batch download completed. Total downloaded: {downloaded.Count} items.");
    }

    public class Content
    {
        [Stored, Description("when it may be downloaded")]
        ICondition condition;

        [Stored, Description("labels of the catalogue")]
        ContentLabel[] assetLabels = [];

        [Stored, Description("single pieces of content, when there are no labels")]
        ContentReference[] assetReferences = [];

        bool isInitialized;

        public static event Action<Content> OnReady;

        public IReadOnlyList<object> AssetKeys => assetLabels.Length > 0 ? assetLabels : assetReferences;
        public ICondition Condition => condition;

        public void Init()
        {
            if (isInitialized)
            {
                Log("Content already initialized. Skipping.");
                return;
            }
            isInitialized = true;
            if (condition == null)
                return;
            condition.Init();
            condition.OnChanged += OnConditionChanged;
            Log("Content initialized. Condition: " + condition.GetType().Name);
            if (condition.IsTrue)
                OnConditionChanged(condition);
        }

        public void Deinit()
        {
            if (!isInitialized)
            {
                Log("Content not initialized. Nothing to deinit.");
                return;
            }
            isInitialized = false;
            if (condition != null)
            {
                condition.OnChanged -= OnConditionChanged;
                condition.DeInit();
            }
            Log("Content DEINITIALIZED. This may cause atlas unloading if no other references exist.");
        }

        void OnConditionChanged(ICondition sender)
        {
            if (!sender.IsTrue)
                return;
            Log("Condition met for content. Triggering OnReady.");
            OnReady?.Invoke(this);
        }
    }
}
