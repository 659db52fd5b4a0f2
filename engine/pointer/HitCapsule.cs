/*
 * Tests rays against a capsule treated as two spheres joined by a tube. Measure turns the local
 * fields into world ends and a radius, from which both the bounding box and the ray test start.
 * The setters go through Change, so Picking recalculates the box before its next query.
 */
namespace Vantor.Engine;

/// <summary>An upright capsule. Its height includes the round ends.</summary>
public sealed class HitCapsule : HitShape
{
    [field: Stored] public Vector3 Center { get; set => Change(ref field, value); }
    [field: Stored] public float Radius { get; set => Change(ref field, value); } = 0.5f;
    [field: Stored] public float Height { get; set => Change(ref field, value); } = 2;

    internal override Bounds FindBounds()
    {
        (Vector3 low, Vector3 high, float radius) = Measure();
        // Sorted per axis, because low can have the larger coordinates when the object is turned
        // over.
        return Bounds.FromCorners(Vector3.Min(low, high) - new Vector3(radius), Vector3.Max(low, high) + new Vector3(radius));
    }

    internal override bool Meets(in Ray ray, out float distance)
    {
        (Vector3 low, Vector3 high, float radius) = Measure();
        bool isMet = HitSphere.MeetsSphere(ray, low, radius, out distance);
        // A missed test can leave 0 or a negative distance, which must not beat a real hit, so
        // isMet is checked first.
        if (HitSphere.MeetsSphere(ray, high, radius, out float other) && (!isMet || other < distance))
            (isMet, distance) = (true, other);
        if (MeetsTube(ray, low, high, radius, out other) && (!isMet || other < distance))
            (isMet, distance) = (true, other);
        return isMet;
    }

    /// <summary>The middles of its round ends and its radius in the world.</summary>
    (Vector3 Low, Vector3 High, float Radius) Measure()
    {
        Vector3 scale = Vector3.Abs(Transform.WorldScale), center = Transform.ToWorld(Center);
        float radius = Radius * Math.Max(scale.X, scale.Z);
        // With radius 0.5, height 2 and scale 1, half is 0.5 times Up. A height below the diameter
        // gives 0, which leaves a sphere.
        Vector3 half = Transform.Up * Math.Max(Height * scale.Y / 2 - radius, 0);
        return (center - half, center + half, radius);
    }

    static bool MeetsTube(in Ray ray, Vector3 low, Vector3 high, float radius, out float distance)
    {
        distance = 0;
        Vector3 axis = high - low, way = ray.Origin - low;
        float length = axis.LengthSquared();
        if (length < 1e-12f)
            return false;
        // Removing the component along the axis reduces the test to a circle.
        Vector3 across = ray.Direction - axis * (Vector3.Dot(ray.Direction, axis) / length);
        Vector3 from = way - axis * (Vector3.Dot(way, axis) / length);
        float a = across.LengthSquared(), b = Vector3.Dot(from, across), c = from.LengthSquared() - radius * radius;
        // An origin within the endless cylinder keeps distance 0, so the last check asks whether
        // the origin itself lies between the ends.
        if (c > 0)
        {
            float root = b * b - a * c;
            // A ray parallel to the axis can enter only through the end spheres; b > 0 means it
            // moves away.
            if (a < 1e-12f || root < 0 || b > 0)
                return false;
            distance = (-b - MathF.Sqrt(root)) / a;
        }
        // Scaled by the axis length: on an axis of length 2, the middle gives 2 and the far end 4.
        float along = Vector3.Dot(way + ray.Direction * distance, axis);
        return along >= 0 && along <= length;
    }
}
