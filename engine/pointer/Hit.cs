namespace Vantor.Engine;

/// <summary>What a ray met, and where.</summary>
public struct Hit
{
    public HitShape Shape;
    public Vector3 Point;
    public float Distance;

    /// <summary>The object that carries the shape.</summary>
    public readonly SceneObject SceneObject => Shape.SceneObject;
}
