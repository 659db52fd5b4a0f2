namespace Vantor.Engine;

/// <summary>A box that walkers go around.</summary>
public sealed class Obstacle : SceneComponent
{
    public Vector3 Center;
    public Vector3 Size = Vector3.One;
}
