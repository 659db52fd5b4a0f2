namespace Vantor.SDK;

/// <summary>Tells whether an event has an open objective. Without an input it asks about the event that runs the graph.</summary>
public class GotQuest : FlowNode
{
    ValueInput<Event> target;

    protected Event Target => target.value != null ? target.value : Graph.Owner.SceneObject.Get<Event>();

    /// <summary>The first open objective of the event, or null.</summary>
    protected QuestLogicEvent ActiveObjective => QuestLogicEvent.FindActive(Target, static _ => true);

    protected override void RegisterPorts()
    {
        target = ValueInput<Event>("event");
        ValueOutput("Got Quest", () => ActiveObjective != null);
    }
}
