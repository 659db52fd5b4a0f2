/*
 * Recomputes the item's scale from its place in the view each time the owning ScrollView reports a
 * move. The subscription lasts only while the item is enabled, and enabling also computes the
 * scale once, since no move may follow.
 */
namespace Vantor.SDK;

/// <summary>Shrinks an item of a horizontal list as it nears the edges of the view.</summary>
public class ScrollbarEdgeScaling : SceneComponent
{
    [Description("the nearest one above if not set")]
    public ScrollView Owner;

    [Description("distances from the edge at which it vanishes and at which it begins to shrink")]
    public Vector2 Edge = new(0, 10);

    [Description("how much it shrinks in width and height")]
    public Vector2 ScalingAxes = Vector2.One;

    [Stored, Description("its full scale; the initial scale if not set")]
    Vector3 initScale;

    RectTransform view;

    protected override void WhenCreated()
    {
        if (Owner == null)
            Owner = SceneObject.GetAbove<ScrollView>(true);
        view = Owner.Viewport != null ? Owner.Viewport : (RectTransform)Owner.Transform;
        // A width of zero or less counts as not set.
        if (initScale.X <= 0)
            initScale = Transform.LocalScale;
    }

    protected override void WhenEnabled()
    {
        Owner.Moved += OnMoved;
        OnMoved(default);
    }

    protected override void WhenDisabled() => Owner.Moved -= OnMoved;

    void OnMoved(Vector2 _)
    {
        var width = view.Size.X;
        var x = view.ToLocal(Transform.Position).X;
        // Distance from the item's position to the nearer side edge, negative outside the view.
        // The pivot term finds the view's centre: with width 200, pivot 0 and x 195, it is 100 -
        // 95 = 5.
        var distance = width * 0.5f - Math.Abs(x - width * (0.5f - view.Pivot.X));
        // With Edge (0, 10), a distance of 5 gives 0.5, and anything at or beyond the edge gives
        // 1.
        var shrinking = distance < Edge.Y ? Math.Min(1, (Edge.Y - distance) / (Edge.Y - Edge.X)) : 0;
        var left = Vector2.One - Vector2.Clamp(ScalingAxes * shrinking, Vector2.Zero, Vector2.One);
        Transform.LocalScale = new(initScale.X * left.X, initScale.Y * left.Y, 1);
    }
}
