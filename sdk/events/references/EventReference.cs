namespace Vantor.SDK;

/// <summary>Names a scene event by its id.</summary>
public class EventReference : BlackboardReferenceBase<Event>, IEventReference;
