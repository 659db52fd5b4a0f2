using System.Threading;

namespace Vantor.SDK;

/// <summary>
/// The first-wave diagnostic mode: the log server may select this device, and the hub then uploads the engine's errors and the SDK's log
/// messages to it, one request for each record.
/// </summary>
public partial class Statistics : ILogReceiver
{
    const int MaxCached = 255, MaxUploading = 255, UploadAttempts = 5, UploadRetryMilliseconds = 300;
    const string UploadError = "Error while sending log ";

    static readonly List<string> Cache = [];
    static bool _handeled;
    static SynchronizationContext mainThread;

    string _sysurl;
    int _loggingSources;
    int uploading;

    /// <summary>Raised with true after the log server has answered with a text, and with false when the capture is switched off.</summary>
    public static Action<bool> OnFirstWave { get; set; }

    /// <summary>Whether the diagnostic mode is on. Other modules then run self-tests and log more.</summary>
    public static bool isFirstWaveLog => _instance != null && !string.IsNullOrEmpty(_instance._sysurl);

    /// <summary>Starts to capture. Records wait in a cache until the upload address is known.</summary>
    [AtStart(StartPhase.AfterFirstScene)]
    public static void SubscribeHandle()
    {
        if (_handeled || NetworkConfig.LogServerUrl.Length == 0)
            return;
        _handeled = true;
        mainThread = SynchronizationContext.Current;
        EngineLog.Written += HandleLog;
        GlobalLog.RegisterReceiver(_instance);
    }

    /// <summary>Switches the capture off and reduces the engine's log to errors. The log file of the run still gets every line.</summary>
    public static void UnsubscribeSysLog()
    {
        EngineLog.MinLevel = LogLevel.Assert;
        EngineLog.Written -= HandleLog;
        Cache.Clear();
        if (!ReferenceEquals(_instance, null))
            _instance._sysurl = null;
        _handeled = false;
        OnFirstWave?.Invoke(false);
    }

    public bool IsEnabled(LogSource source) => ((int)source & _loggingSources) != 0;

    public void HandleLog(string message, LogLevel type, LogSource source) => StoreLog($"{source}:  {message}", "", type);

    protected override void WhenEnabled()
    {
        if (NetworkConfig.LogServerUrl.Length == 0)
            return;
        SubscribeHandle();
        GlobalLog.RegisterReceiver(this);
        StartCoroutine(SetHandleAddress());
    }

    protected override void WhenDisabled()
    {
        if (ReferenceEquals(_instance, this) && _handeled)
            UnsubscribeSysLog();
    }

    static void HandleLog(string logString, string stackTrace, LogLevel type)
    {
        // The uploader's own errors are never captured: each would cause another upload and another error.
        if (type is LogLevel.Error or LogLevel.Exception && !logString.StartsWith(UploadError, StringComparison.Ordinal))
            StoreLog(Credentials.HideDocuments(logString), stackTrace, type);
    }

    static void StoreLog(string logString, string stackTrace, LogLevel type)
    {
        if (SynchronizationContext.Current != mainThread)
        {
            Delay.Call(() => StoreLog(logString, stackTrace, type));
            return;
        }
        var record = $"level: {type}\r\nMessage: {logString}\r\nTrace: {stackTrace}\r\n";
        if (!isFirstWaveLog)
        {
            if (Cache.Count < MaxCached)
                Cache.Add(record);
        }
        else if (!logString.Contains(_instance._sysurl, StringComparison.Ordinal))
            _instance.UploadSysLog(record);
    }

    static List<KeyValuePair<string, string>> DeviceForm() =>
    [
        new("imei", NativeTools.IMEI),
        new("udid", Device.Id),
        new("bundle", CurrentBundle.identifier),
        new("platform", CurrentBundle.platform.ToString()),
        new("version", CurrentBundle.version),
        new("revision", CurrentBundle.revision),
    ];

    IEnumerator SetHandleAddress()
    {
        var request = WebCall.PostForm(NetworkConfig.LogServerUrl.TrimEnd('/') + "/syslog/index5.php", DeviceForm());
        yield return request.Send();
        if (request.Result != WebResult.Success || request.Bytes.Length == 0)
        {
            UnsubscribeSysLog();
            yield break;
        }
        var lines = request.Text.Split('\n', 3);
        // The answer may not send the log to somebody else.
        if (lines.Length >= 2 && int.TryParse(lines[1], out var sources) && WebCall.StaysOnServer(NetworkConfig.LogServerUrl, lines[0]))
            (_loggingSources, _sysurl) = (sources, lines[0]);
        if (_sysurl != null)
        {
            EngineLog.Write(CurrentBundle.fullInfo);
            StartCoroutine(CacheSend());
        }
        else
            UnsubscribeSysLog();
        OnFirstWave?.Invoke(true);
    }

    IEnumerator CacheSend()
    {
        yield return null;
        while (Cache.Count > 0)
        {
            UploadSysLog(Cache[0]);
            Cache.RemoveAt(0);
            yield return null;
        }
    }

    void UploadSysLog(string record)
    {
        // With an error in every frame and a slow server, the requests would otherwise pile up without end.
        if (!string.IsNullOrEmpty(record) && !string.IsNullOrEmpty(_sysurl) && uploading < MaxUploading)
            SendData(record);
    }

    async void SendData(string record)
    {
        uploading++;
        try
        {
            for (var attempt = 0; attempt < UploadAttempts && _handeled; attempt++)
            {
                var request = await WebCall.PostForm(_sysurl, [.. DeviceForm(), new("data", record)]).Send();
                if (request.Result == WebResult.Success)
                {
                    if (_handeled && request.Bytes.AsSpan().StartsWith("Stop"u8))
                        UnsubscribeSysLog();
                    return;
                }
                await ExTask.Wait(UploadRetryMilliseconds);
            }
        }
        catch (Exception e)
        {
            EngineLog.Error(UploadError + e.Message);
        }
        finally
        {
            uploading--;
        }
    }
}
