/*
 * Checks the rays that Picking sends against boxes, spheres and capsules of the world. Make places
 * a shape with its turn and scale, and Distance shoots from z = -10 along +z, so a surface at z =
 * 0 is 10 away and a miss is null. The expected numbers follow from the geometry of shapes that
 * are one unit wide before scaling.
 */
namespace Cloverfold.Tests;

public class PickingTests
{
    static T Make<T>(Vector3 position, Vector3 euler = default, Vector3? scale = null) where T : HitShape
    {
        var made = new SceneObject(typeof(T).Name);
        made.Transform.Position = position;
        made.Transform.Euler = euler;
        made.Transform.LocalScale = scale ?? Vector3.One;
        return made.Add<T>();
    }

    static float? Distance(float x, float y) =>
        Picking.Nearest(new(new(x, y, -10), new(0, 0, 1)), out Hit hit) ? MathF.Round(hit.Distance, 3) : null;

    [PlayTest]
    public void Boxes_turn_and_scale_with_their_object()
    {
        Make<HitBox>(Vector3.Zero, new(0, 45, 0), new(2, -4, 2));
        // Its corner points at the ray and reaches √2 from the middle, to both sides as well.
        Assert.Equal(8.586f, Distance(0, 1.99f));
        Assert.Equal(9.986f, Distance(1.4f, -1.99f));
        Assert.Null(Distance(1.42f, 0));
        Assert.Null(Distance(0, 2.01f));
    }

    [PlayTest]
    public void Spheres_and_capsules_are_round()
    {
        Make<HitSphere>(new(-10, 0, 0), default, new(2, 1, 1));
        // The largest scale counts, so the radius is 1. The second ray passes at √(0.8² + 0.7²) =
        // 1.06 from the middle and misses.
        Assert.Equal((9f, (float?)null), (Distance(-10, 0), Distance(-9.2f, 0.7f)));
        // Lying along x: 4 long, half a unit thick.
        Make<HitCapsule>(new(10, 0, 0), new(0, 0, 90), new(1, 2, 1));
        Assert.Equal((9.5f, 9.5f), (Distance(10, 0), Distance(11.4f, 0)));
        // The round end has its centre at x = 11.5. An offset of (0.4, 0.4) is 0.57 long, more
        // than the radius of 0.5.
        Assert.Equal((10f, (float?)null), (MathF.Round(Distance(11.999f, 0).Value, 1), Distance(11.9f, 0.4f)));
    }

    [PlayTest]
    public void Changes_count_at_the_next_ray()
    {
        var box = Make<HitBox>(Vector3.Zero);
        var parent = new SceneObject("parent");
        box.Transform.SetParent(parent.Transform, true);
        Assert.Equal(9.5f, Distance(0, 0));
        parent.Transform.Position = new(5, 0, 0);
        Assert.Equal((null, 9.5f), (Distance(0, 0), Distance(5, 0)));
        box.Size = new(20, 1, 3);
        // The box now spans x from -5 to 15, and half its depth of 3 brings the front to 8.5.
        Assert.Equal(8.5f, Distance(0, 0));
        box.SceneObject.Layer = 7;
        Assert.False(Picking.Nearest(new(new(0, 0, -10), new(0, 0, 1)), out _, mask: ~(1 << 7)));
        // The ray ends half a unit before the box.
        Assert.False(Picking.Nearest(new(new(0, 0, -10), new(0, 0, 1)), out _, distance: 8));
        box.Enabled = false;
        Assert.Null(Distance(0, 0));
    }

    [PlayTest]
    public void A_full_buffer_takes_no_more()
    {
        for (int i = 0; i < 20; i++)
            Make<HitBox>(new(0, 0, i));
        Assert.Equal(16, Picking.Raycast(new(new(0, 0, -10), new(0, 0, 1)), new Hit[16]));
    }
}
