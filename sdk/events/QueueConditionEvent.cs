namespace Vantor.SDK;

/// <summary>Holds queued actions back while an event runs a page that is not parallel.</summary>
public class QueueConditionEvent : Delay.Condition
{
    public override bool IsValid => !Event.IsAnyBlocking;

    public override void Subscribe()
    {
        Event.OnActivated += OnActivated;
        Event.OnFinished += OnFinished;
    }

    public override void Unsubscribe()
    {
        Event.OnActivated -= OnActivated;
        Event.OnFinished -= OnFinished;
    }

    void OnActivated(Event source, EventPage page) => CallConditionModified();

    void OnFinished(Event source, EventPage page, bool isSuccess) => CallConditionModified();
}
