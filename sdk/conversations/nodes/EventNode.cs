namespace Vantor.SDK;

/// <summary>Raises the event notifications of the talk with a name.</summary>
public class EventNode : BaseConversationNode
{
    public string eventName = "";

    public override void Do()
    {
        Owner.Event(eventName);
        Complete();
    }
}
