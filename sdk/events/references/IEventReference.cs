namespace Vantor.SDK;

/// <summary>Names an event that may be in another scene or not exist yet.</summary>
public interface IEventReference : IBlackboardReference
{
    new Event Board { get; }

    bool IsTarget(Event target);

    Blackboard IBlackboardReference.Board => Board;

    bool IBlackboardReference.IsTarget(Blackboard blackboard) => blackboard is Event target && IsTarget(target);
}
