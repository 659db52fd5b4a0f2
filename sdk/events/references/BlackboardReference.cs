namespace Vantor.SDK;

/// <summary>Names an event or the global blackboard by its id.</summary>
public class BlackboardReference : BlackboardReferenceBase<Blackboard>, IBlackboardReference;
