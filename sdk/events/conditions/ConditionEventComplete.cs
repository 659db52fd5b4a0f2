/*
 * Listens for finished events and latches to true at the first one that fits the event, page and
 * result asked for, keeping that in the saved game.
 */
namespace Vantor.SDK;

/// <summary>Becomes true when an event finishes on one of some pages, and stays true.</summary>
public class ConditionEventComplete : Condition, ISerializable<JsonObject>
{
    public enum EventResultFilter { Success = 0, Failed = 1, Any = 2 }

    public EventReference EventRef = new();

    [Description("the sum of 1 for the first page, 2 for the second and so on; -1 for all")]
    public int PageMask = -1;

    public EventResultFilter Result = EventResultFilter.Any;

    bool isTrueSerialized;

    /// <summary>
    /// Nothing is written until the condition has come true, and a missing "cmp" reads back as
    /// false.
    /// </summary>
    public JsonObject Serialize() => isTrueSerialized ? new JsonObject { ["cmp"] = true } : null;

    /// <summary>Takes effect at the next initialisation.</summary>
    public void Deserialize(JsonObject json) => isTrueSerialized = json.Get("cmp", false);

    protected override void OnInit()
    {
        IsTrue = isTrueSerialized;
        Event.OnFinished += OnFinished;
    }

    protected override void OnDeInit() => Event.OnFinished -= OnFinished;

    void OnFinished(Event source, EventPage page, bool isSuccess)
    {
        // Failed, for example, makes the right side false, so only a finish with isSuccess false
        // matches.
        var matches = Result == EventResultFilter.Any || isSuccess == (Result == EventResultFilter.Success);
        // Bit 0 is the first page here, with no bit for "no page": a mask of 5 accepts the pages
        // at index 0 and 2.
        if (matches && EventRef.IsTarget(source) && (PageMask & (1 << source.Pages.IndexOf(page))) != 0)
            IsTrue = isTrueSerialized = true;
    }

    public class Description : ConditionEventDescription<ConditionEventComplete>
    {
        public override IBlackboardReference GetReference(ConditionEventComplete condition) => condition.EventRef;
    }
}
