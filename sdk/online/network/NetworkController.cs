namespace Vantor.SDK;

using FormSection = (string Name, string FileName, byte[] Bytes);
/// <summary>The older client, which sends signed forms, one at a time. New code uses <see cref="NetworkManager"/>.</summary>
public static class NetworkController
{
    public const string TECH_LABEL = "technical works";
    const int repeatCount = 5, repeatTimeOut = 2000, TurnMilliseconds = 50;
    const string LogPrefix = "<color=Yellow>[Network Controller]</color> ";

    static bool semaphor;

    /// <summary>Raised when an answer has no data part.</summary>
    public static event Action OnEmptyResult;
    public static event Action OnModeChange;

    /// <summary>The device id that goes with signed requests.</summary>
    public static string device { get; set; } = "";
    public static bool IsBackground { get; private set; }

    /// <summary>True from an answer without a data part until its request ends.</summary>
    public static bool bEmptyResult { get; private set; }

    /// <summary>The game's clock minus the server's time, in seconds, as of the last answer that told it.</summary>
    public static long ServerTimeOffset { get; private set; }

    /// <summary>The mode is only information: requests are sent in every mode.</summary>
    public static NetworkMode Mode { get; private set; }
    public static bool OfflineMode => Mode == NetworkMode.Offline;
    public static bool TechMode => Mode == NetworkMode.TechWorks;

    /// <summary>Returns the answer's data part, or null. Only an answer with a wrong key count makes it ask again.</summary>
    public static async Task<JsonObject> SendRequest(NetworkPassport _passport, JsonObject _params, RequestType _mode = RequestType.None,
        bool sendOnPause = false)
    {
        if (string.IsNullOrEmpty(NetworkConfig.ServerUrl))
            return null;
        _params ??= [];
        _params.TryAdd("game_bundle", NetworkConfig.MainBundleName);
        _params.TryAdd("device_id", device);
        var data = _params.ToJson();
        var url = $"{NetworkConfig.ServerUrl}/{_passport.path}/{_passport.protocolVersion}/{_passport.name}";
        FormSection[] form =
        [
            Field("mode", _mode.ToString()),
            Field("data", data),
            Field("code", Sign(_passport, _mode, data)),
            Field("ver", _passport.protocolVersion.ToString()),
        ];

        await TakeTurn();
        try
        {
            for (var attempt = 1; attempt < repeatCount && (sendOnPause || !IsBackground); attempt++)
            {
                Log($"<color=Yellow>[Network Controller] </color> Make request with mode {_mode} path {_passport.name} and data {data}");
                if (await SendForm(form, url) is not { } answer)
                    return null;
                if (HasAllKeys(answer))
                {
                    ReadServerTime(answer);
                    return answer;
                }
                await ExTask.Wait(repeatTimeOut);
            }
            return null;
        }
        finally
        {
            semaphor = bEmptyResult = false;
        }
    }

    /// <summary>Posts a form to a full address. Returns the answer, or an empty object. A section without a file name is a plain field.</summary>
    public static async Task<JsonObject> SendRawRequest(IEnumerable<FormSection> form, string serverPath)
    {
        await TakeTurn();
        try
        {
            for (var attempt = 1; attempt < repeatCount && !IsBackground; attempt++)
            {
                Log($"{LogPrefix}Make raw request for {serverPath}");
                if (await SendRawForm([.. form], serverPath) is { } answer)
                    return answer;
                await ExTask.Wait(repeatTimeOut);
            }
        }
        catch (Exception e)
        {
            LogWarning("[NetworkController] SendRawRequest return Error: " + e.Message);
            LogWarning(e.StackTrace ?? "");
        }
        finally
        {
            semaphor = false;
        }
        return [];
    }

    /// <summary>Downloads a picture in one attempt; null on failure. The caller destroys it.</summary>
    public static async Task<Texture> GetTextureFromUrl(string url)
    {
        if (string.IsNullOrWhiteSpace(url))
            return null;
        var request = await WebCall.Get(url).Send();
        return isDataOk(request) ? await request.GetTexture() : null;
    }

    [AtStart(StartPhase.AfterFirstScene)]
    static void Init()
    {
        IsBackground = false;
        Delay.OnPaused += paused => IsBackground = paused;
    }

    static async Task TakeTurn()
    {
        while (semaphor)
            await ExTask.Wait(TurnMilliseconds);
        semaphor = true;
    }

    static FormSection Field(string name, string value) => (name, null, Encoding.UTF8.GetBytes(value));

    static string Sign(NetworkPassport passport, RequestType mode, string data) => StringUtils.Md5Sum(mode + data, passport.sole);

    static async Task<JsonObject> SendForm(FormSection[] form, string url)
    {
        var request = await WebCall.PostParts(url, form).Send();
        return isDataOk(request) && await Parse(request) is { } answer ? ProcessAnswer(answer, url) : null;
    }

    static async Task<JsonObject> SendRawForm(FormSection[] form, string url)
    {
        var request = await WebCall.PostParts(url, form).Send();
        if (!isDataOk(request))
            return null;
        var answer = await Parse(request);
        Log($"{LogPrefix}Answer from {url} for raw request: {(answer == null ? "NULL" : ForLog(answer))}");
        return answer ?? [];
    }

    static Task<JsonObject> Parse(WebCall request) => Task.Run(() => Player.TryParse(request.Text, out var answer) ? answer : null);

    static JsonObject ProcessAnswer(JsonObject answer, string url)
    {
        if (answer.Get("error", "") is { Length: > 0 } error)
        {
            LogWarning($"URL: {url} Error: {error}");
            if (error == TECH_LABEL)
                SetMode(NetworkMode.TechWorks);
            return null;
        }
        if (TechMode)
            SetMode(NetworkMode.Normal);
        Log($" URL: {url} Answer: {ForLog(answer)}");
        if (answer["data"] is JsonObject data)
            return data;
        LogWarning($"Empty Result URL: {url} in {ForLog(answer)}");
        OnEmptyResult.Execute();
        bEmptyResult = true;
        return null;
    }

    /// <summary>The key "vsign" holds the number of keys that the server sent, or -1 for no check.</summary>
    static bool HasAllKeys(JsonObject data)
    {
        var expected = data.Get("vsign", 0);
        if (expected == -1 || (expected != 0 && expected == data.Count))
            return true;
        LogWarning($"[Network Controller] Wrong verify key! Broken answer?\n{data.Count} != {expected}\n{ForLog(data)}");
        return false;
    }

    static void ReadServerTime(JsonObject data)
    {
        if ((data["gl_data"] as JsonObject)?["server_time"] is JsonArray and [string text, ..]
            && DateTime.TryParseExact(text, "yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time))
            ServerTimeOffset = Clocks.time - Clocks.ToTime(time);
    }

    static void SetMode(NetworkMode mode)
    {
        if (Mode == mode)
            return;
        Mode = mode;
        OnModeChange.Execute();
    }

    static bool isDataOk(WebCall request)
    {
        var problem = request.Result != WebResult.Success ? $"Answer from {request.Url} error: {request.Error}"
            : request.Status == 206 ? $"code: {request.Status} answer : Error Partial Content"
            : request.Status == 203 ? $"code: {request.Status} answer : Non authorized"
            : null;
        if (problem != null)
            LogWarning(problem);
        else
            Log("Response Ok");
        return problem == null;
    }

    // Writing out a long answer would hold up the frame, so it is done only for a log that wants it.
    static string ForLog(JsonObject answer) => GlobalLog.IsEnabled(LogSource.Network) ? answer.ToJson() : "";

    static void Log(string message) => GlobalLog.Send(Credentials.Hide(message), LogSource.Network);

    static void LogWarning(string message) => GlobalLog.Send(Credentials.Hide(message), LogSource.Network, LogLevel.Warning);
}
