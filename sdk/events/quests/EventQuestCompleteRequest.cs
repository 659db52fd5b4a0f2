namespace Vantor.SDK;

/// <summary>Asks the objectives of an event to complete. One of them takes the request, and its payment.</summary>
public class EventQuestCompleteRequest : Request<EventQuestCompleteRequest>
{
    Action<Action> finalizeCallback;

    public Event Event { get; private init; }

    /// <summary>Only an objective that can be completed by going to the event may take it.</summary>
    public bool RequireGoComplete { get; private set; }

    /// <summary>The player is asked before items are handed over.</summary>
    public bool RequireConfirmation { get; private set; }

    protected override bool AllowNoHandlers => true;

    public static EventQuestCompleteRequest Create(Event target) => new() { Event = target };

    /// <summary>The callback gets the action that completes the objective, and decides when it runs.</summary>
    public EventQuestCompleteRequest SetMarkCompleteCallback(Action<Action> callback)
    {
        finalizeCallback = callback;
        return this;
    }

    public EventQuestCompleteRequest SetRequireGoComplete(bool value)
    {
        RequireGoComplete = value;
        return this;
    }

    public EventQuestCompleteRequest SetRequireConfirmation(bool value)
    {
        RequireConfirmation = value;
        return this;
    }

    public void MarkCompleteAction(Action action)
    {
        if (finalizeCallback != null)
            finalizeCallback(action);
        else
            action();
    }
}
