namespace Vantor.Engine;

/// <summary>What a parameter of an animator holds.</summary>
public enum ParameterKind
{
    Bool,
    Float,
    Int,
    /// <summary>Set until a transition takes it.</summary>
    Trigger,
}
