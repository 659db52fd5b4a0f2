namespace Vantor.SDK;

/// <summary>Activates an event. It fails when the event is missing or cannot be activated, because no finish would ever come.</summary>
public class EventActivate : GraphAction<Transform>
{
    public GraphValue<Event> EventRef = new();

    [Description("ends only when the event finishes, with its outcome")]
    public bool WaitForEvent = true;

    Event awaited;

    protected override void OnExecute()
    {
        awaited = EventRef.Value;
        if (awaited == null || (WaitForEvent && !awaited.CanBeActivated && !awaited.IsActive))
        {
            End(false);
            return;
        }
        if (WaitForEvent)
            Event.OnFinished += OnFinished;
        awaited.Activate(agent.SceneObject);
        if (!WaitForEvent)
            End(true);
    }

    protected override void OnStop() => Event.OnFinished -= OnFinished;

    void OnFinished(Event source, EventPage page, bool isSuccess)
    {
        if (source == awaited)
            End(isSuccess);
    }
}
