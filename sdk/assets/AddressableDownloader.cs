/*
 * Leads one piece of content through a size check, a question to the player and the download,
 * while keepWaiting holds the waiting coroutine. The constructor starts the size check, and
 * GetSizeCallback then completes, reports an error, asks or downloads. Each step is a coroutine
 * whose result goes to a callback, and a retry starts the failed step again. Every path that has
 * begun ends in Complete or Abort, and the wait is over after either. Keys of finished content are
 * shared by all downloaders in downloadedKeys.
 */
namespace Vantor.SDK;

/// <summary>
/// Downloads missing content, such as a scene by its name. A coroutine can wait for it. It asks the player first, shows the progress, and offers
/// another attempt after a failure. <code>yield return new AddressableDownloader("orchard", false).SetAbortAction(StayHere);</code>
/// </summary>
public class AddressableDownloader : CustomWait
{
    const double BytesPerMegabyte = 1048576;

    /// <summary>
    /// A key in this list lets the constructor return early: there is no size check, no callback
    /// runs, and the wait is over at once.
    /// </summary>
    static readonly List<string> downloadedKeys = [];

    readonly IContentKey key;
    readonly bool autodownload;
    /// <summary>
    /// Stays empty until a size check or a download fails. Abort uses it to tell a plain refusal
    /// from an error.
    /// </summary>
    string errorMessage = "";
    bool isInProgress;
    Action abortAction;
    Action<long> getSizeCallback;
    Action<float> progressCallback;
    /// <summary>
    /// Starts below zero so that a progress of 0 is logged too: 0 - (-1) is at least 0.1.
    /// </summary>
    float lastLoggedProgress = -1;
    /// <summary>
    /// The bytes to download, or -1 after a failed size check.
    /// </summary>
    long size;

    /// <param name="asset">Anything that <see cref="AddressableKeyResolver"/> can resolve to content.</param>
    /// <param name="autodownload">Downloads without asking and without a window.</param>
    public AddressableDownloader(object asset, bool autodownload)
    {
        Log($"Creating downloader for asset: {asset}");
        var resolver = AddressableKeyResolver.Instance;
        if (resolver == null || !resolver.TryResolve(asset, out key))
        {
            Log($"Failed to resolve key for asset: {asset}", LogLevel.Warning);
            // Without a key isInProgress stays false, so the wait ends at once and the abort
            // action doesn't run.
            return;
        }
        if (downloadedKeys.Contains(RuntimeKey))
        {
            Log($"Asset already downloaded (key: {RuntimeKey}). Skipping.");
            return;
        }
        isInProgress = true;
        this.autodownload = autodownload;
        // Set before the size check starts, so that a refusal has an action even if the caller
        // sets none.
        abortAction = App.Quit;
        Log($"Starting size check for key: {RuntimeKey} (type: {key.GetType().Name})");
        // The check begins here, before the caller can set anything, so chain the setters directly
        // to the constructor.
        StartGetSize();
    }

    /// <summary>
    /// Stays true through the dialogs and retries. It turns false after an abort as well, so the
    /// end of the wait alone doesn't prove that the content is there.
    /// </summary>
    public override bool keepWaiting => isInProgress;

    string RuntimeKey => key.RuntimeKey.ToString();

    /// <summary>Sets a callback that receives the progress from 0 to 1, in place of the window.</summary>
    public AddressableDownloader SetProgressCallback(Action<float> progressCallback)
    {
        this.progressCallback = progressCallback;
        return this;
    }

    /// <summary>Sets a callback that receives the number of bytes to download, if there are any.</summary>
    public AddressableDownloader SetGetSizeCallback(Action<long> getSizeCallback)
    {
        this.getSizeCallback = getSizeCallback;
        return this;
    }

    /// <summary>Sets the action that runs when the player declines. Without one, the game quits.</summary>
    public AddressableDownloader SetAbortAction(Action abortAction)
    {
        this.abortAction = abortAction;
        return this;
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void ClearDownloadedLabels()
    {
        Log("Clearing downloadedKeys on scene load.");
        downloadedKeys.Clear();
    }

    /// <summary>
    /// The invariant culture keeps the decimal point in every language: 1572864 bytes give "1.50".
    /// </summary>
    internal static string Megabytes(long bytes) => (bytes / BytesPerMegabyte).ToString("0.00", CultureInfo.InvariantCulture);

    static void Log(string text, LogLevel level = LogLevel.Log) => GlobalLog.Send("[AddressableDownloader] " + text, LogSource.AddressableContent, level);

    void StartGetSize()
    {
        Log("Launching GetSizeCoroutine via SmartCoroutine...");
        new SmartCoroutine<long>(GetSize(), GetSizeCallback).Start();
    }

    IEnumerator GetSize()
    {
        var request = ContentStore.Size(key);
        Log($"GetDownloadSizeAsync started for key: {RuntimeKey}");
        yield return request;
        size = request.Result;
        if (request.Status == ContentStatus.Succeeded)
            Log($"Download size: {size} bytes ({Megabytes(size)} MB)");
        else
        {
            errorMessage = request.Error?.Message ?? "Unknown error";
            Log("GetDownloadSizeAsync FAILED: " + errorMessage, LogLevel.Error);
            // No real size is negative, so -1 can tell GetSizeCallback that the check failed.
            size = -1;
        }
        // The result and the error are read before the request is released.
        request.Release();
        // The last value yielded is the result that SmartCoroutine passes to GetSizeCallback.
        yield return size;
    }

    void GetSizeCallback(long contentSize)
    {
        Log($"GetSizeCallback received size: {contentSize} bytes");
        switch (contentSize)
        {
            // Nothing is missing, so the player isn't asked, and neither the size nor the progress
            // callback runs.
            case 0:
                Log("Size is 0 — marking as complete.");
                Complete();
                return;
            case -1:
                Log("Showing error dialog after size check failure.");
                // This comes before the test of autodownload, so an error dialog appears in that
                // mode too.
                ShowErrorDialog(GetSizeErrorCallback);
                return;
        }
        getSizeCallback?.Invoke(contentSize);
        if (autodownload)
        {
            Log("Auto-download enabled — starting download.");
            StartDownload();
            return;
        }
        Log("Showing download request dialog.");
        ShowDownloadRequest(contentSize, DownloadRequestCallback);
    }

    void GetSizeErrorCallback(bool isRetry)
    {
        Log($"{(isRetry ? "Retry" : "Abort")} requested after size check error.");
        if (isRetry)
            StartGetSize();
        else
            Abort();
    }

    void DownloadRequestCallback(bool isConfirmed)
    {
        Log(isConfirmed ? "User confirmed download — starting." : "User declined download — aborting.");
        if (isConfirmed)
            StartDownload();
        else
            Abort();
    }

    void ShowDownloadRequest(long contentSize, Action<bool> callback)
    {
        Log($"Showing download request: {contentSize} bytes ({Megabytes(contentSize)} MB)");
        ShowDialog("download_data_title".Localize(), Language.Get("download_data_need", Megabytes(contentSize)), "ok".Localize(), callback);
    }

    void ShowErrorDialog(Action<bool> callback)
    {
        Log("Showing error dialog: " + errorMessage);
        ShowDialog("download_data_error".Localize(), Language.Get("download_data_error_1", errorMessage), "try_again".Localize(), callback);
    }

    static void ShowDialog(string title, string message, string confirm, Action<bool> callback)
    {
        Log($"Using DownloadRequestWindow: \"{title}\" – \"{message}\"");
        DownloadRequestWindow.Request(title, message, confirm, "quit".Localize(), callback);
    }

    /// <summary>
    /// Reached from autodownload, from the player's consent and from a retry. The size check isn't
    /// repeated, so size must be known by now.
    /// </summary>
    void StartDownload()
    {
        Log("Launching DownloadCoroutine via SmartCoroutine...");
        new SmartCoroutine<bool>(Download(), DownloadCallback).Start();
    }

    IEnumerator Download()
    {
        var download = ContentStore.Download(key);
        Log($"DownloadDependenciesAsync started for key: {RuntimeKey}");
        while (!download.IsDone)
        {
            // Logs in steps of at least a tenth rather than every frame: of 0, 0.04 and 0.12, the
            // first and the last are logged.
            if (download.Progress >= 1 || download.Progress - lastLoggedProgress >= 0.1f)
            {
                lastLoggedProgress = download.Progress;
                Log(string.Create(CultureInfo.InvariantCulture, $"Download progress: {lastLoggedProgress:P0} ({lastLoggedProgress:F2})"));
            }
            ShowProgress(download.Progress);
            yield return Yield.FrameEnd;
        }
        var isThere = download.Status == ContentStatus.Succeeded;
        if (isThere)
        {
            Log("Download SUCCEEDED.");
            // The loop may end before it has seen a progress of 1, so the callback gets the final
            // value here.
            progressCallback?.Invoke(1);
        }
        else
        {
            errorMessage = download.Error?.Message ?? "Unknown download error";
            Log("Download FAILED: " + errorMessage, LogLevel.Error);
        }
        download.Release();
        yield return isThere;
    }

    void ShowProgress(float progress)
    {
        // A callback takes the place of the window. With autodownload and no callback, nothing is
        // shown.
        if (progressCallback != null)
            progressCallback(progress);
        else if (!autodownload)
            DownloadRequestWindow.ShowProgress("download_data_progress".Localize(),
                Language.Get("download_data_part", Megabytes((long)(progress * (double)size)), Megabytes(size)), progress);
    }

    void DownloadCallback(bool success)
    {
        if (success)
        {
            Log("DownloadCallback: success → Complete()");
            Complete();
            return;
        }
        Log("DownloadCallback: failure → ShowErrorDialog");
        ShowErrorDialog(DownloadErrorDialogCallback);
    }

    void DownloadErrorDialogCallback(bool isRetry)
    {
        Log($"{(isRetry ? "Retry" : "Abort")} requested after download error.");
        if (isRetry)
            StartDownload();
        else
            Abort();
    }

    /// <summary>
    /// Records the key only now, when the content is known to be there. The progress window is
    /// closed here too, even if none was shown.
    /// </summary>
    void Complete()
    {
        isInProgress = false;
        DownloadRequestWindow.EndProgress();
        downloadedKeys.Add(RuntimeKey);
        Log("COMPLETE. Added key to downloadedKeys: " + RuntimeKey);
    }

    /// <summary>
    /// The key isn't recorded, so a new downloader for the same content starts over. The wait ends
    /// before the action runs, and a null action is skipped.
    /// </summary>
    void Abort()
    {
        isInProgress = false;
        if (errorMessage.Length == 0)
            Log("ABORTED by user.");
        else
            Log("ABORTED with error: " + errorMessage, LogLevel.Error);
        abortAction?.Invoke();
    }
}
