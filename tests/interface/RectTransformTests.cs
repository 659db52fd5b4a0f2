/*
 * Tests the arithmetic of rectangles that hang on their parent by anchors, offsets and a pivot.
 * Values are written on one side, such as the world position or the parent's size, and read on the
 * other without a frame in between. SizeWatch records what a component is told about changes of
 * size.
 */
namespace Cloverfold.Tests;

public class RectTransformTests
{
    static RectTransform Make(string name, RectTransform parent = null, Vector2 size = default)
    {
        var rect = (RectTransform)new SceneObject(name, typeof(RectTransform)).Transform;
        if (parent != null)
            rect.SetParent(parent, false);
        rect.SizeDelta = size;
        return rect;
    }

    [PlayTest]
    public void Place_and_size_are_live_in_both_directions()
    {
        var parent = Make("parent", null, new(400, 200));
        parent.Position = new(1000, 500, 0);
        parent.LocalScale = new(-2, 2, 1);
        var child = Make("child", parent, new(100, 50));
        child.AnchorMin = child.AnchorMax = new(1, 1);

        // The parent is mirrored: its upper right corner is at x 1000 - 400.
        Assert.Equal(new Vector3(600, 700, 0), child.Position);
        // Back through the mirrored scale, x 620 is (620 - 1000) / -2 = 190 in the parent, 10
        // short of its edge at 200.
        child.Position = new(620, 680, 0);
        Assert.Equal(new Vector2(-10, -10), child.AnchoredPosition);

        parent.SizeDelta = new(600, 200);
        Assert.Equal(new Vector2(-10, -10), child.AnchoredPosition);
        // The edge is now at 300, so the child is at 290, which is 1000 - 580 in the world.
        Assert.Equal(new Vector3(420, 680, 0), child.Position);

        child.Pivot = Vector2.Zero;
        // A new pivot keeps the anchored position, so the rectangle itself moves. Its corners now
        // start at the pivot and run to the left because of the mirroring.
        Assert.Equal(new Vector2(-10, -10), child.AnchoredPosition);
        var corners = new Vector3[4];
        child.Corners(corners);
        Assert.Equal([new(420, 680, 0), new(420, 780, 0), new(220, 780, 0), new(220, 680, 0)], corners);
    }

    [PlayTest]
    public void Stretched_rectangles_follow_their_parent_and_tell_their_components()
    {
        var parent = Make("parent", null, new(400, 200));
        var child = Make("child", parent);
        (child.AnchorMin, child.AnchorMax) = (Vector2.Zero, Vector2.One);
        (child.OffsetMin, child.OffsetMax) = (new(10, 20), new(-30, -40));
        // The width is 400 - 10 - 30 and the height 200 - 20 - 40. The sides lie at -190 and 170,
        // so the centre is at -10.
        Assert.Equal(new Rect(-180, -70, 360, 140), child.Rect);
        Assert.Equal(new Vector3(-10, -10, 0), child.LocalPosition);

        var watch = child.SceneObject.Add<SizeWatch>();
        parent.SizeDelta = new(500, 200);
        parent.AnchoredPosition = new(7, 7);
        // A change of the parent's size is told once, with the new size already readable, and a
        // mere move is not told.
        Assert.Equal([new Vector2(460, 140)], watch.Sizes);

        child.SetInset(Edge.Right, 5, 50);
        Assert.Equal((new Vector2(50, 140), 250f - 5 - 25), (child.Size, child.LocalPosition.X));
        child.SetSize(1, 90);
        // The height is still stretched between anchors, so SizeDelta holds the difference from
        // the parent: 90 - 200 = -110.
        Assert.Equal((90, -110), (child.Size.Y, child.SizeDelta.Y));
    }

    [PlayTest]
    public void Screen_points_reach_turned_rectangles_through_a_camera()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new(3, 4, -10);
        camera.Transform.Euler = new(20, 30, 0);
        var rect = Make("rect", null, new(10, 10));
        rect.Position = new(5, 2, 8);
        rect.Euler = new(0, 10, 45);
        var seen = camera.WorldToScreen(rect.ToWorld(new(2, -3, 0)));
        // The way back can only give the same point because that point lies in the rectangle's own
        // plane, at z 0.
        Assert.True(RectTransform.ScreenToLocal(rect, new(seen.X, seen.Y), camera, out var local));
        Assert.Equal(0, Vector2.Distance(new(2, -3), local), 0.01);
    }

    class SizeWatch : SceneComponent
    {
        public readonly List<Vector2> Sizes = [];
        protected override void WhenResized() => Sizes.Add(((RectTransform)Transform).Size);
    }
}
