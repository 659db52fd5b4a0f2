namespace Vantor.Engine;

/// <summary>One live particle. Positions are in the space of its effect: the world, or the effect's object.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;
    /// <summary>Seconds left, and those it had at its start.</summary>
    public float Remaining, StartLifetime;
    /// <summary>The longer side, in units of the effect.</summary>
    public float Size;
    /// <summary>Degrees, and degrees a second.</summary>
    public float Angle, Spin;
    public Color32 Color;
    /// <summary>The picture it has, or begins with.</summary>
    public int Picture;
}
