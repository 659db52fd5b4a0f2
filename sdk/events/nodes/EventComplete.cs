namespace Vantor.SDK;

/// <summary>True when an event has nothing more to do: it does not exist, or it is neither active nor can be activated.</summary>
public class EventComplete : GraphCondition
{
    public GraphValue<EventProvider> EventProvider = new();

    protected override bool Check()
    {
        var target = EventProvider.Value != null ? EventProvider.Value.GetEvent() : null;
        return target == null || (!target.IsActive && !target.CanBeActivated);
    }
}
