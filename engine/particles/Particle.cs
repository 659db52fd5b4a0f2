namespace Vantor.Engine;

/// <summary>One live particle. Positions are in the space of its effect: the world, or the effect's object.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;
    /// <summary>The remaining and the initial lifetime, in seconds.</summary>
    public float Remaining, StartLifetime;
    /// <summary>The longer side, in units of the effect.</summary>
    public float Size;
    /// <summary>In degrees, and in degrees per second.</summary>
    public float Angle, Spin;
    public Color32 Color;
    /// <summary>The picture it has, or begins with.</summary>
    public int Picture;
}
