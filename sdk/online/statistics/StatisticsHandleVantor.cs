/*
 * Encodes events and payments as JSON array texts and keeps them in one static queue, which
 * Serialize and Deserialize carry from run to run. SendEvents starts a coroutine that moves up to
 * 20 texts into the batch and posts them; EndBatch puts them back if the request failed. The
 * static sendCoroutine is a slot shared by all instances: a SendEvents call that finds it taken
 * waits in LateSend and tries again.
 */
namespace Vantor.SDK;

/// <summary>Sends events to the maker's statistics server in small batches. Without a server address it keeps nothing.</summary>
public class StatisticsHandleVantor : StatisticsHandle
{
    /// <summary>When more events than this wait, the oldest are dropped.</summary>
    public const int MaxPending = 1000;
    const int BatchSize = 20;
    const string stringEventsBegin = "[";

    static readonly string stringEventsEnd = "]" + new string(' ', 99);
    static readonly Queue<string> PendingEvents = [];
    /// <summary>
    /// Built from BaseAddress on first use and then kept, so a later change of serverURL does not
    /// alter it.
    /// </summary>
    static string serverAddress;
    static Coroutine sendCoroutine;

    [Description("address on the statistics server that ends in /content/; empty sends nothing")]
    public string serverURL = "";

    readonly List<string> batch = new(BatchSize);
    int playerLevel;

    public override string GetKey => "vnt";

    /// <summary>The endpoint, with a new random query each time so that no cache answers.</summary>
    public string ServerAddress =>
        (serverAddress ??= $"{BaseAddress}{CurrentBundle.platform}/{CurrentBundle.identifier}/stat.php") + "?r=" + Random.Shared.NextSingle();

    string BaseAddress => NetworkConfig.OnStandInServer("content/") ?? serverURL;

    public static string EncodeEvent(string[] texts) => new JsonArray(texts).ToJson();

    public override void SetEvent(string name, int level, StatParameter[] parameters)
    {
        if (!Accepts(name, level))
            return;
        // Event shop with a parameter id of value 5 and an unnamed one of value x becomes
        // ["shop","id:5","x"]. A null array gives the name alone.
        var texts = new string[1 + (parameters?.Length ?? 0)];
        texts[0] = name;
        for (var i = 1; i < texts.Length; i++)
        {
            var parameter = parameters[i - 1];
            texts[i] = parameter.HasName ? $"{parameter.Name}:{parameter.Value}" : parameter.Value ?? "";
        }
        AddPending(EncodeEvent(texts));
    }

    public override void SetEventPayment(string name, int level, string type, float price)
    {
        if (Accepts(name, level))
            AddPending(EncodeEvent([name, type ?? "", price.ToString(CultureInfo.InvariantCulture)]));
    }

    public override void SendEvents()
    {
        if (PendingEvents.Count == 0 || string.IsNullOrEmpty(BaseAddress))
            return;
        if (sendCoroutine != null)
            StartCoroutine(LateSend());
        else
            sendCoroutine = StartCoroutine(SendEventsRoutine());
    }

    public override JsonObject Serialize() => PendingEvents.Count == 0 ? null : new JsonObject { ["p"] = new JsonArray(PendingEvents) };

    public override void Deserialize(JsonObject data)
    {
        // Loaded texts replace those waiting. They pass through AddPending, so a saved list longer
        // than MaxPending keeps its newest entries.
        PendingEvents.Clear();
        foreach (var element in data.Get<JsonArray>("p") ?? [])
            if (ExSystemObject.TryCast(element, out string text) && !string.IsNullOrEmpty(text))
                AddPending(text);
    }

    // The routine ends with the object, and must not keep the slot or its batch.
    protected override void WhenDisabled()
    {
        if (sendCoroutine == null)
            return;
        // A stopped routine does not reach its own EndBatch, so it is called here; with the slot
        // still taken, later sends would only wait.
        StopAllCoroutines();
        EndBatch(isSent: false);
    }

    bool Accepts(string name, int level)
    {
        // The level is noted even if the event is then refused; a level of 0 or less keeps the
        // last known one.
        if (level > 0)
            playerLevel = level;
        if (!string.IsNullOrEmpty(name))
            return !string.IsNullOrEmpty(BaseAddress);
        EngineLog.Error("Empty event!");
        return false;
    }

    static void AddPending(string text)
    {
        if (PendingEvents.Count == MaxPending)
            PendingEvents.Dequeue();
        PendingEvents.Enqueue(text);
    }

    IEnumerator SendEventsRoutine()
    {
        // Events added during this wait still join the batch. Of 45 waiting, 20 go out and 25 stay
        // until SendEvents runs again.
        yield return null;
        while (batch.Count < BatchSize && PendingEvents.TryDequeue(out var text))
            batch.Add(text);
        var request = WebCall.PostForm(ServerAddress,
        [
            new("udid", Device.Id),
            new("events", stringEventsBegin + string.Join(',', batch) + stringEventsEnd),
            new("ver", CurrentBundle.version),
            new("ins", NativeTools.InstallerId),
            new("rev", CurrentBundle.revision),
            new("lev", playerLevel.ToString()),
        ]);
        yield return request.Send();
        EndBatch(request.Result == WebResult.Success);
    }

    void EndBatch(bool isSent)
    {
        // Unsent events return to the back of the queue, behind those added meanwhile. This must
        // come before the batch is cleared.
        if (!isSent)
            batch.ForEach(AddPending);
        batch.Clear();
        sendCoroutine = null;
    }

    IEnumerator LateSend()
    {
        yield return null;
        while (sendCoroutine != null)
            yield return Yield.Seconds(1);
        SendEvents();
    }
}
