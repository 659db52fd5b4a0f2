/*
 * Ties a condition to the graph that its page offers. The event calls InitConditions and later
 * DeinitConditions with the same handler, and asks CheckConditions when it chooses a page. Of the
 * page only the condition's state is saved, and Deserialize can replace it while the condition is
 * in use.
 */
namespace Vantor.SDK;

/// <summary>One state of an <see cref="Event"/>: when it applies, how it is activated and what it does.</summary>
public class EventPage : ISerializable<JsonObject>
{
    const string ConditionKey = "cnd";

    [Stored, Description("names the page in saved games; needed when its condition saves something")]
    string guid = "";

    [Description("a label for designers")]
    public string Title = "";

    public Event.EventFlags Flags = Event.EventFlags.Fixed | Event.EventFlags.Solid;
    [Description("what activates the page")] public Event.ActivationMethod Method;

    [Stored, Description("the page may be active while this holds, or always when there is none")]
    ICondition conditions;

    [Stored, Description("a flow graph or a dialogue tree")]
    Graph graph;

    [Stored, Description("values for variables of the graph")]
    Dictionary<string, object> parameters = [];

    [Stored] Event.GraphFlags graphFlags;

    bool isInitialized;

    public Event Owner { get; set; }
    public string GUID => guid;
    public ICondition Conditions => conditions;
    public Graph Graph => graph;
    public Dictionary<string, object> Parameters => parameters;
    public Event.GraphFlags GraphFlags => graphFlags;

    public bool CheckConditions() => conditions == null || conditions.IsTrue;

    public void InitConditions(ConditionChangedDelegate handler)
    {
        isInitialized = true;
        if (conditions == null)
            return;
        // The handler is added after Init, so changes raised inside Init do not reach it;
        // DeinitConditions goes in reverse order.
        conditions.Init();
        conditions.OnChanged += handler;
    }

    public void DeinitConditions(ConditionChangedDelegate handler)
    {
        isInitialized = false;
        if (conditions == null)
            return;
        conditions.OnChanged -= handler;
        conditions.DeInit();
    }

    /// <summary>
    /// Null for a condition that cannot be saved or has nothing to save, so the event writes no
    /// entry for the page.
    /// </summary>
    public JsonObject Serialize() =>
        conditions is ISerializable<JsonObject> saving && saving.Serialize() is { } saved ? new JsonObject { [ConditionKey] = saved } : null;

    public void Deserialize(JsonObject json)
    {
        if (conditions is not ISerializable<JsonObject> saving)
            return;
        // A condition in use is taken down before its state is replaced, and set up again on the
        // new state. The handler stays subscribed meanwhile.
        if (isInitialized)
            conditions.DeInit();
        saving.Deserialize(json.Get<JsonObject>(ConditionKey));
        if (isInitialized)
            conditions.Init();
    }
}
