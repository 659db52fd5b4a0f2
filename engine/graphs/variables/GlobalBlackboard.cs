namespace Vantor.Engine;

/// <summary>A blackboard whose variables all graphs see, after their own and those of their runner.</summary>
public sealed class GlobalBlackboard : Blackboard
{
    /// <summary>The blackboard that graphs use when they start. Its owner sets it.</summary>
    public static GlobalBlackboard? Current { get; set; }
}
