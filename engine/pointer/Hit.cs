namespace Vantor.Engine;

/// <summary>The shape that a ray has hit, and where.</summary>
public struct Hit
{
    public HitShape Shape;
    public Vector3 Point;
    public float Distance;

    /// <summary>The object that carries the shape.</summary>
    public readonly SceneObject SceneObject => Shape.SceneObject;
}
