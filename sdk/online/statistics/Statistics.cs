using System.Runtime.CompilerServices;

namespace Vantor.SDK;

/// <summary>
/// The analytics hub. It passes each event to the handlers on its object that list the event's name, tells them when to send, and keeps
/// their unsent data between runs. A call never throws, and does nothing while there is no hub.
/// </summary>
public partial class Statistics : SceneComponent
{
    const string PreferenceKey = "stat", HandlesKey = "h", HandleKey = "__k";

    static readonly Dictionary<string, List<StatisticsHandle>> EventSupportedHandles = [];
    static Statistics _instance;

    [Description("seconds between the last event and the timed send")]
    public int sendTimeout = 300;
    [Description("a mask of log sources that tools may show; the game does not read it")]
    public int DebugLogSources;

    StatisticsHandle[] handles = [];
    // The clock second for which the timer is armed, or 0. Events of the same second need not arm it again.
    long sendTime;

    /// <summary>The level that goes with every event.</summary>
    public static int PlayerLevel { get; set; }

    [OverloadResolutionPriority(1)]
    public static void SetEvent(string pName, params StatParameter[] pParameters)
    {
        if (_instance == null || string.IsNullOrWhiteSpace(pName))
            return;
        if (GetSupportedHandles(pName) is { } supported)
            CallEach(supported, (pName, pParameters), static (handle, e) => handle.SetEvent(e.pName, PlayerLevel, e.pParameters));
        if (pName is "FIRST" or "LOGIN" or "PRELOAD_STARTED")
            SendEvents();
        else
            StartTimer();
    }

    [Obsolete("Use StatParameter class instead of string.")]
    public static void SetEvent(string pName, params string[] pStringParameters) =>
        SetEvent(pName, Array.ConvertAll(pStringParameters ?? [], text => new StatParameter(text)));

    public static void SetEventPayment(StatPurchaseEvent pName, string pType, float pPrice) => SetEventPayment(pName?.Value, pType, pPrice);

    /// <summary>Reports a payment of an amount in a currency. A name that no handler lists goes to all of them.</summary>
    public static void SetEventPayment(string pName, string pType, float pPrice)
    {
        if (_instance == null || string.IsNullOrEmpty(pName))
            return;
        CallEach((IReadOnlyList<StatisticsHandle>)GetSupportedHandles(pName) ?? _instance.handles, (pName, pType, pPrice),
            static (handle, e) => handle.SetEventPayment(e.pName, PlayerLevel, e.pType, e.pPrice));
        StartTimer();
    }

    /// <summary>Stops the timer and asks every handler to send what it holds.</summary>
    public static void SendEvents()
    {
        if (_instance == null)
            return;
        StopTimer();
        CallEach(_instance.handles, 0, static (handle, _) => handle.SendEvents());
    }

    public static void StartTimer()
    {
        if (_instance != null)
            StartTimer(_instance.sendTimeout);
    }

    /// <summary>Sends after so many seconds of the clock, in place of the send that was pending.</summary>
    public static void StartTimer(int pTimeout)
    {
        if (_instance == null || Delay.Queue == null || _instance.sendTime == Clocks.time + pTimeout)
            return;
        _instance.sendTime = Clocks.time + pTimeout;
        Delay.CallInQueueLate(SendEvents, _instance, pTimeout, []);
    }

    public static void StopTimer()
    {
        if (ReferenceEquals(_instance, null))
            return;
        _instance.sendTime = 0;
        Delay.RemoveQueue(_instance);
    }

    /// <summary>The handlers that list the name, or null.</summary>
    public static List<StatisticsHandle> GetSupportedHandles(string pName) => EventSupportedHandles.GetValueOrDefault(pName);

    public JsonObject Serialize()
    {
        var saved = new JsonArray();
        foreach (var handle in handles)
        {
            if (handle == null || handle.Serialize() is not { } data)
                continue;
            data[HandleKey] = handle.GetKey;
            saved.Add(data);
        }
        return new JsonObject { [HandlesKey] = saved };
    }

    /// <summary>Gives the handlers what they held at the last pause. A damaged text restores nothing.</summary>
    public void Deserialize()
    {
        if (!Player.TryParse(PlayerPrefs.GetString(PreferenceKey), out var saved))
            return;
        foreach (var element in saved.Get<JsonArray>(HandlesKey) ?? [])
        {
            if (element is not JsonObject data)
                continue;
            var owner = Array.Find(handles, handle => handle.GetKey == data.Get<string>(HandleKey));
            if (owner != null)
                owner.Deserialize(data);
        }
    }

    protected override void WhenCreated()
    {
        handles = [.. SceneObject.GetAll<StatisticsHandle>()];
        if (_instance != null)
        {
            DestroyNow(SceneObject);
            return;
        }
        _instance = this;
        MapEvents();
        Deserialize();
        if (Transform.Parent == null)
            SceneObject.KeepAcrossScenes();
        SendEvents();
    }

    protected override void WhenPaused(bool paused)
    {
        SendEvents();
        if (!paused)
            return;
        PlayerPrefs.SetString(PreferenceKey, Serialize().ToJson());
        PlayerPrefs.TrySave();
    }

    protected override void WhenDestroyed()
    {
        if (ReferenceEquals(_instance, this))
            StopTimer();
    }

    void MapEvents()
    {
        EventSupportedHandles.Clear();
        foreach (var handle in handles)
            foreach (var tag in handle.GetAllSupportedTags)
            {
                if (!EventSupportedHandles.TryGetValue(tag, out var supported))
                    EventSupportedHandles[tag] = supported = new(handles.Length);
                supported.Add(handle);
            }
    }

    static void CallEach<T>(IReadOnlyList<StatisticsHandle> handlers, T argument, Action<StatisticsHandle, T> call)
    {
        for (var i = 0; i < handlers.Count; i++)
        {
            try
            {
                if (handlers[i] != null)
                    call(handlers[i], argument);
            }
            catch (Exception e)
            {
                EngineLog.Error(e.ToString(), handlers[i]);
            }
        }
    }
}
