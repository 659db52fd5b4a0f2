namespace Vantor.Engine;

/// <summary>What a node or action is doing, or how it ended.</summary>
public enum NodeStatus
{
    Failure = 0,
    Success = 1,
    Running = 2,
    Resting = 3,
    Error = 4,
    Optional = 5,
}
