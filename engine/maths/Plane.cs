namespace Vantor.Engine;

/// <summary>All points p with normal · p + distance = 0.</summary>
public struct Plane(Vector3 normal, float distance)
{
    public Vector3 Normal = Maths.Normalize(normal);
    public float Distance = distance;

    public Plane(Vector3 normal, Vector3 point) : this(normal, -Vector3.Dot(Maths.Normalize(normal), point)) { }

    /// <summary>How far a point lies in front of it; negative behind it.</summary>
    public readonly float DistanceTo(Vector3 point) => Vector3.Dot(Normal, point) + Distance;

    /// <summary>Where a ray meets it, as a distance from the ray's origin; false when parallel or behind.</summary>
    public readonly bool Raycast(Ray ray, out float distance)
    {
        float toward = Vector3.Dot(ray.Direction, Normal);
        distance = MathF.Abs(toward) < 1e-7f ? 0 : -DistanceTo(ray.Origin) / toward;
        return distance > 0;
    }
}
