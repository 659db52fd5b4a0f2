namespace Vantor.SDK;

/// <summary>Names an event by its id for graph tasks.</summary>
public class EventProvider : SceneComponent
{
    [Stored] string eventGuid = "";

    public Event GetEvent() => Event.FindByGUID(eventGuid);
}
