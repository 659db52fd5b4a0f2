namespace Vantor.SDK;

/// <summary>Forwards messages from the page that hosts a browser build to all listeners. Other builds have no page.</summary>
public class WebListener : SceneComponent, ILogReceiver
{
    static readonly List<IWebListener> Listeners = [];

    public static WebListener Instance { get; private set; }

    /// <summary>What the page told at the start.</summary>
    public static PlatformParams Params { get; set; } = new();

    public static bool Initialized => Params.Platform != PlatformType.NONE;

    /// <summary>Stops the game's time, for example while the page shows an advertisement.</summary>
    public static bool TimeStop
    {
        get => FrameTime.Scale <= 0;
        set
        {
            FrameTime.Scale = value ? 0 : 1;
            LogIt("Stop time: " + value);
        }
    }

    public static void LogIt(string pMessage) => GlobalLog.Send(pMessage, LogSource.Web);

    public static void AddListener(IWebListener pListener)
    {
        LogIt("Add Listener " + pListener.GetPluginName());
        Listeners.AddOnce(pListener);
    }

    public static void RemoveListener(IWebListener pListener) => Listeners.Remove(pListener);

    /// <summary>Hands a message to the listeners as if the page had sent it.</summary>
    public static void CallFunction(string pFuncName, JsonObject pMessage = null)
    {
        if (Instance == null || string.IsNullOrWhiteSpace(pFuncName))
            return;
        var message = new JsonObject { ["func"] = pFuncName };
        if (pMessage != null)
            message["msg"] = pMessage;
        Instance.SetData(message.ToJson());
    }

    /// <summary>The entry point for the page's messages, such as {"func": "pause", "msg": {}}. Every listener receives the message.</summary>
    public void SetData(string pData)
    {
        LogIt("Set Data " + pData);
        if (Listeners.Count == 0)
        {
            EngineLog.Error("Have No Web Listeners");
            return;
        }
        if (Parse(pData) is not { } message || !message.ContainsKey("func"))
            return;
        var name = message.Get<string>("func");
        var payload = message["msg"]?.ToString();
        foreach (var listener in Listeners.ToArray())
            try
            {
                if (listener.SetMessage(name, payload))
                    LogIt($"Message {name} received to {listener.GetPluginName()} data: {payload}");
            }
            catch (Exception e)
            {
                EngineLog.Error($"Error while processing message {pData} {e.Message}");
            }
    }

    /// <summary>Applies the language that the page proposes, unless the player has chosen one.</summary>
    public static void TryChangeLang(string pCode)
    {
        if (PlayerPrefs.HasKey("Language"))
            LogIt("Already have locale");
        else if (string.IsNullOrWhiteSpace(pCode))
            LogIt("Empty locale tag");
        else if (LocalizationSettings.GetLanguageEnum(pCode) is var code && code == LanguageCode.N)
            LogIt("Can't find locale " + pCode);
        else
        {
            LogIt("Switch locale to " + code);
            Language.SwitchLanguage(code);
        }
    }

    public void HandleLog(string message, LogLevel type, LogSource source)
    {
        if (IsEnabled(source))
            EngineLog.Write($"{type} {source} {message}");
    }

    public bool IsEnabled(LogSource source) =>
        !string.IsNullOrWhiteSpace(Params.isDebug) && Params.isDebug.Contains(source.ToString(), StringComparison.OrdinalIgnoreCase);

    protected override void WhenCreated()
    {
        if (OperatingSystem.IsBrowser())
            Instance = this;
        else
            EngineObject.Destroy(SceneObject);
    }

    /// <summary>Returns null if the text is not a JSON object.</summary>
    internal static JsonObject Parse(string text)
    {
        try
        {
            return JsonObject.FromJson(text);
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
