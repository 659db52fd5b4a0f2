namespace Vantor.SDK;

/// <summary>Runs bound actions when an animation raises events of their names.</summary>
public class BindAnimatorEventReceiver : BindLabelBase<AnimatorEventReciever>
{
    public List<BoundEvent> Events = [];

    readonly Dictionary<string, BoundValue<Action>> eventDict = [];

    /// <summary>Does nothing for an unknown name or an action that is not set.</summary>
    public void CallBound(string name)
    {
        if (eventDict.TryGetValue(name, out var bound))
            bound.Value?.Invoke();
    }

    protected override void WhenCreated()
    {
        foreach (var entry in Events)
            eventDict.Add(entry.Key, entry.Event);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (target != null)
            target.onEvent += CallBound;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (target != null)
            target.onEvent -= CallBound;
    }

    protected override IEnumerable<IBoundValue> GetDefinedValues()
    {
        foreach (var entry in Events)
            yield return entry.Event;
    }

    // Reading the binding resolves its key path.
    protected override void Render(bool isModified)
    {
        foreach (var entry in Events)
            _ = entry.Event.BindingData;
    }

    public class BoundEvent
    {
        [Description("the name of the animation event")]
        public string Key = "";

        public BoundValue<Action> Event = new();
    }
}
