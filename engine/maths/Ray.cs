namespace Vantor.Engine;

/// <summary>A ray from an origin. Its direction has length 1.</summary>
public struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 Origin = origin;
    public Vector3 Direction = Maths.Normalize(direction);

    public readonly Vector3 At(float distance) => Origin + Direction * distance;
}
