/*
 * Tests rays against a sphere in world space; HitCapsule uses the same static test for its round
 * ends.
 */
namespace Vantor.Engine;

/// <summary>A sphere. With a non-uniform scale, the largest axis sets its size.</summary>
public sealed class HitSphere : HitShape
{
    [field: Stored] public Vector3 Center { get; set => Change(ref field, value); }
    [field: Stored] public float Radius { get; set => Change(ref field, value); } = 0.5f;

    float WorldRadius
    {
        get
        {
            // Abs lets a mirrored axis count by its size: scale (1, -3, 2) with radius 0.5 gives
            // 1.5.
            Vector3 scale = Vector3.Abs(Transform.WorldScale);
            return Radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z));
        }
    }

    internal override Bounds FindBounds() => new(Transform.ToWorld(Center), new Vector3(WorldRadius * 2));

    internal override bool Meets(in Ray ray, out float distance) => MeetsSphere(ray, Transform.ToWorld(Center), WorldRadius, out distance);

    /// <summary>
    /// Solves the quadratic for a direction of unit length. From 5 away, aimed at the center of a
    /// sphere of radius 1, along is -5, outside 24 and root 1, so distance is 4. After a miss,
    /// distance has no meaning.
    /// </summary>
    internal static bool MeetsSphere(in Ray ray, Vector3 center, float radius, out float distance)
    {
        Vector3 way = ray.Origin - center;
        float along = Vector3.Dot(way, ray.Direction), outside = way.LengthSquared() - radius * radius;
        float root = along * along - outside;
        distance = root >= 0 && outside > 0 ? -along - MathF.Sqrt(root) : 0;
        return outside <= 0 || (root >= 0 && along <= 0);
    }
}
