namespace Vantor.Engine;

/// <summary>Whose scale makes an effect greater or smaller.</summary>
public enum ParticleScaling
{
    /// <summary>That of its object and of all above it.</summary>
    Hierarchy,
    /// <summary>That of its object alone.</summary>
    Local,
}
