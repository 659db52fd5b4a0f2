namespace Vantor.Engine;

/// <summary>Which scale applies to an effect.</summary>
public enum ParticleScaling
{
    /// <summary>That of its object and of all above it.</summary>
    Hierarchy,
    /// <summary>That of its object alone.</summary>
    Local,
}
