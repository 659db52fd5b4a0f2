namespace Vantor.Engine;

/// <summary>What a parameter of an animator holds.</summary>
public enum ParameterKind
{
    Bool,
    Float,
    Int,
    /// <summary>Stays set until a transition uses it.</summary>
    Trigger,
}
