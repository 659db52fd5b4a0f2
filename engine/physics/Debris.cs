using System.ComponentModel;

namespace Vantor.Engine;

/// <summary>Flies through the world by its own speed, after a push. It meets nothing. While a <see cref="Tether"/> holds it, it stays.</summary>
public sealed class Debris : SceneComponent
{
    public Vector3 Velocity;

    [Description("what is added to the speed in a second; upwards for what floats")]
    public Vector3 Gravity = new(0, -9.81f, 0);

    [Description("the part of its speed that the air takes in a second")]
    public float Drag;

    /// <summary>
    /// Pushes it away from a point, the more the nearer, and not at all beyond the radius. A point set lower by `upward` lifts it.
    /// </summary>
    public void Push(float force, Vector3 center, float radius, float upward = 0)
    {
        float distance = Vector3.Distance(Transform.Position, center);
        if (distance >= radius) return;
        Vector3 away = Maths.Normalize(Transform.Position - center + new Vector3(0, upward, 0));
        Velocity += away * force * (1 - distance / radius);
    }

    protected override void EveryFrame()
    {
        if (SceneObject.Get<Tether>() is { Enabled: true }) return;
        Velocity = (Velocity + Gravity * FrameTime.Delta) * MathF.Exp(-Drag * FrameTime.Delta);
        Transform.Position += Velocity * FrameTime.Delta;
    }
}
