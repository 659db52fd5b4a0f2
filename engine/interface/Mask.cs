namespace Vantor.Engine;

/// <summary>Clips everything on and below its object to its rectangle, for drawing and for the pointer.</summary>
[Needs(typeof(RectTransform))]
public sealed class Mask : SceneComponent
{
    /// <summary>How far the visible area reaches beyond the rectangle's right and lower edge, for a scroll bar.</summary>
    internal Vector2 Margin
    {
        get;
        set
        {
            field = value;
            Canvas.MarkAround(Transform);
        }
    }

    /// <summary>The visible area in the rectangle's own space.</summary>
    internal Rect Rect => ((RectTransform)Transform).Rect is var own && Margin == Vector2.Zero ? own
        : new(own.X, own.Y - Margin.Y, own.Width + Margin.X, own.Height + Margin.Y);

    protected override void WhenEnabled() => Register(this);
    protected override void WhenDisabled() => Register(null);
    protected override void WhenResized() => Canvas.MarkAround(Transform);

    void Register(Mask? mask)
    {
        ((RectTransform)Transform).Mask = mask;
        Canvas.MarkAround(Transform);
    }
}
