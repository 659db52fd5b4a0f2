namespace Vantor.Engine;

/// <summary>
/// Shows which part of a list is seen, and scrolls it when dragged. It is a child of the <see cref="ScrollView"/>, stands just outside its
/// right or lower edge, and hides while all content fits. Its pictures are drawn upright; beside a list that scrolls sideways it turns.
/// </summary>
[Needs(typeof(RectTransform))]
public sealed class ScrollBar : SceneComponent, IPointerDown, IDrag
{
    const float Gap = 2, LeastHandle = 40;

    /// <summary>Holds the handle and is hidden while there is nothing to scroll.</summary>
    public RectTransform Track = null!;
    public RectTransform Handle = null!;

    ScrollView view = null!;
    (Vector2 View, Vector2 Content, Vector2 Place) shown;
    float grip;

    bool IsSideways => !view.Vertical;

    float Travel => Math.Max(Track.Size.Y - Handle.Size.Y, 1);

    public void OnPointerDown(PointerEvent e)
    {
        // A press on the handle holds it where it is; one beside it brings its middle there.
        grip = FromTop(e) + Handle.AnchoredPosition.Y;
        if (grip < 0 || grip > Handle.Size.Y)
            grip = Handle.Size.Y / 2;
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        float part = Math.Clamp((FromTop(e) - grip) / Travel, 0, 1);
        view.NormalizedPosition = IsSideways ? view.NormalizedPosition with { X = part } : view.NormalizedPosition with { Y = 1 - part };
    }

    protected override void WhenCreated() => view = SceneObject.GetAbove<ScrollView>(hidden: true)!;

    protected override void AfterFrame()
    {
        if (view == null || view.Content == null)
            return;
        var now = (View: ((RectTransform)view.Transform).Size, view.Content.Size, view.Content.AnchoredPosition);
        if (now == shown)
            return;
        if (now.View != shown.View)
            Place(now.View);
        shown = now;
        float part = IsSideways ? view.VisiblePart.X : view.VisiblePart.Y;
        Track.SceneObject.SetActive(part < 0.995f);
        if (part >= 0.995f)
            return;
        Handle.SetSize(1, Math.Max(Track.Size.Y * part, LeastHandle));
        float position = IsSideways ? view.NormalizedPosition.X : 1 - view.NormalizedPosition.Y;
        Handle.AnchoredPosition = new(0, -Math.Clamp(position, 0, 1) * Travel);
    }

    void Place(Vector2 size)
    {
        var area = (RectTransform)Transform;
        float width = area.Size.X, away = Gap + width / 2;
        area.AnchorMin = area.AnchorMax = IsSideways ? new(0.5f, 0) : new(1, 0.5f);
        area.SizeDelta = new(width, IsSideways ? size.X : size.Y);
        area.AnchoredPosition = IsSideways ? new(0, -away) : new(away, 0);
        area.LocalEuler = new(0, 0, IsSideways ? 90 : 0);
        if (view.SceneObject.Get<Mask>() is { } mask)
            mask.Margin = IsSideways ? new(0, Gap + width) : new(Gap + width, 0);
    }

    float FromTop(PointerEvent e)
    {
        RectTransform.ScreenToLocal(Track, e.Position, SceneObject.GetAbove<Canvas>()!.ViewCamera, out Vector2 point);
        return Track.Rect.Max.Y - point.Y;
    }
}
