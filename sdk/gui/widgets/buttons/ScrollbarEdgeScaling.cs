namespace Vantor.SDK;

/// <summary>Lets something on a list that scrolls sideways shrink as it nears the edges of the view.</summary>
public class ScrollbarEdgeScaling : SceneComponent
{
    /// <summary>The nearest one above if not set.</summary>
    public ScrollView Owner;

    /// <summary>Distances from the edge: where nothing is left of it, and where it begins to shrink.</summary>
    public Vector2 Edge = new(0, 10);

    /// <summary>How much it shrinks in width and height.</summary>
    public Vector2 ScalingAxes = Vector2.One;

    /// <summary>Its full scale; as it stands at first if not set.</summary>
    [Stored] Vector3 initScale;

    RectTransform view;

    protected override void WhenCreated()
    {
        if (Owner == null)
            Owner = SceneObject.GetAbove<ScrollView>(true);
        view = Owner.Viewport != null ? Owner.Viewport : (RectTransform)Owner.Transform;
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
        var distance = width * 0.5f - Math.Abs(x - width * (0.5f - view.Pivot.X));
        var shrinking = distance < Edge.Y ? Math.Min(1, (Edge.Y - distance) / (Edge.Y - Edge.X)) : 0;
        var left = Vector2.One - Vector2.Clamp(ScalingAxes * shrinking, Vector2.Zero, Vector2.One);
        Transform.LocalScale = new(initScale.X * left.X, initScale.Y * left.Y, 1);
    }
}
