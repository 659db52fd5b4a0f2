namespace Vantor.Engine;

/// <summary>A value through which the game controls an animator.</summary>
public sealed class AnimParameter(string name, ParameterKind kind, float start)
{
    public string Name { get; } = name;
    public int Hash { get; } = Maths.Hash(name);
    public ParameterKind Kind { get; } = kind;
    internal float Start { get; } = start;
}
