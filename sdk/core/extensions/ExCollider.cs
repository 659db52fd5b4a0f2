namespace Vantor.SDK;

/// <summary>
/// Points and overlaps of boxes. Collider boxes are aligned with the world axes, ignoring their objects' rotation and scale.
/// </summary>
public static class ExCollider
{
    /// <summary>Returns its centre, from the world or the local position of its object.</summary>
    public static Vector3 GetPoint(this HitBox _box, bool _local = false) =>
        (_local ? _box.Transform.LocalPosition : _box.Transform.Position) + _box.Center;

    /// <summary>
    /// Returns a random point inside the box in world space. The local variant is in the space of the target, or of the box if there is no target.
    /// </summary>
    public static Vector3 GetRandomPoint(this HitBox _box, bool _yAsZero = true, bool _local = false, Transform _target = null)
    {
        if (_box == null)
            return default;
        var point = new Bounds(_box.Center, _box.Size).GetRandomPoint(_yAsZero);
        if (_local && _target == null)
            return point;
        point = _box.Transform.ToWorld(point);
        return _local ? _target.ToLocal(point) : point;
    }

    /// <summary>Returns the intersection of two boxes, which is flat if they only touch.</summary>
    public static Bounds? GetIntersect(this Bounds r1, Bounds r2) =>
        r1.Overlaps(r2) ? Bounds.FromCorners(Vector3.Max(r1.Min, r2.Min), Vector3.Min(r1.Max, r2.Max)) : null;

    public static Bounds? GetIntersect(this HitBox _box, HitBox _other) => GetIntersect(BoxOf(_box), BoxOf(_other));
    public static bool GetIntersectFact(this HitBox _box, HitBox _other) => BoxOf(_box).Overlaps(BoxOf(_other));

    /// <summary>Only x and z are compared.</summary>
    public static bool IsInside(this Bounds r1, Bounds r2) => IsInside(r1.Min, r2) && IsInside(r1.Max, r2);

    public static bool IsInside(this Vector3 r1, Bounds r2) => r1.X >= r2.Min.X && r1.X <= r2.Max.X && r1.Z >= r2.Min.Z && r1.Z <= r2.Max.Z;

    static Bounds BoxOf(HitBox box) => new(GetPoint(box), box.Size);
}
