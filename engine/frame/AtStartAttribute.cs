namespace Vantor.Engine;

/// <summary>
/// Runs a static method without parameters when the game starts, or the static initialiser of a class, which C# would
/// otherwise run late. Lower orders first, then by name.
/// </summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Class, Inherited = false)]
public sealed class AtStartAttribute(StartPhase phase, int order = 0) : Attribute
{
    public StartPhase Phase { get; } = phase;
    public int Order { get; } = order;
}
