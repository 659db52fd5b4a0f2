namespace Vantor.Engine;

/// <summary>Flies through the world after a push, without collisions. It stays in place while a <see cref="Tether"/> holds it.</summary>
public sealed class Debris : SceneComponent
{
    public Vector3 Velocity;

    [Description("what is added to the speed in a second; upwards for what floats")]
    public Vector3 Gravity = new(0, -9.81f, 0);

    [Description("the part of its speed that the air takes in a second")]
    public float Drag;

    /// <summary>Pushes it away from a point with a force that falls to zero at the radius. `upward` lowers that point, so that the push lifts it.</summary>
    public void Push(float force, Vector3 center, float radius, float upward = 0)
    {
        float distance = Vector3.Distance(Transform.Position, center);
        if (distance >= radius)
            return;
        Vector3 away = Maths.Normalize(Transform.Position - center + new Vector3(0, upward, 0));
        Velocity += away * force * (1 - distance / radius);
    }

    protected override void EveryFrame()
    {
        if (SceneObject.Get<Tether>() is { Enabled: true })
            return;
        Velocity = (Velocity + Gravity * FrameTime.Delta) * MathF.Exp(-Drag * FrameTime.Delta);
        Transform.Position += Velocity * FrameTime.Delta;
    }
}
