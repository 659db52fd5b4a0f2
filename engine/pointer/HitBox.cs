namespace Vantor.Engine;

/// <summary>A box along its object's axes.</summary>
public sealed class HitBox : HitShape
{
    [field: Stored] public Vector3 Center { get; set => Change(ref field, value); }
    [field: Stored] public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;

    internal override Bounds FindBounds() => new Bounds(Center, Size).Through(Transform.LocalToWorld);

    internal override bool Meets(in Ray ray, out float distance)
    {
        // The test is done in local space, where the box is axis-aligned. The direction is not normalised, so distances stay in world units.
        Matrix4x4 toLocal = Transform.WorldToLocal;
        Vector3 extents = Vector3.Abs(Size) / 2;
        return Picking.MeetsBox(Vector3.Transform(ray.Origin, toLocal) - Center, Picking.Inverse(Vector3.TransformNormal(ray.Direction, toLocal)),
            -extents, extents, out distance);
    }
}
