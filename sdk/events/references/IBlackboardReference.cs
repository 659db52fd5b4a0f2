namespace Vantor.SDK;

/// <summary>Names a blackboard that may be in another scene or not exist yet.</summary>
public interface IBlackboardReference
{
    /// <summary>The blackboard, or null while it does not exist.</summary>
    Blackboard Board { get; }

    /// <summary>The name of the scene that holds it.</summary>
    string Scene { get; }

    bool IsDefined { get; }

    bool IsTarget(Blackboard blackboard);
    bool IsTarget(string guid);
}
