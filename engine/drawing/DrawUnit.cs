namespace Vantor.Engine;

/// <summary>
/// One thing of the common sorting: a painter, a group of them, or a whole canvas. What is drawn later lies on top: first the
/// layer counts, then the order, then how near it is along the camera's sorting axis, then the place in the tree.
/// </summary>
public abstract class DrawUnit : SceneComponent
{
    [field: Stored]
    public SortLayer SortLayer { get; set => ChangeSorting(ref field, value); }

    [field: Stored]
    public int SortOrder { get; set => ChangeSorting(ref field, value); }

    /// <summary>Whether a camera showed it in the last drawing.</summary>
    public bool IsVisible => SeenIn == Drawing.Pass;

    /// <summary>The box around it in the world. What lies outside a camera's view is not drawn.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>The drawing in which it was last seen.</summary>
    internal int SeenIn { get; set; }

    /// <summary>The canvas among whose pictures it lies, and which draws it there.</summary>
    internal CanvasContent? Host { get; set; }

    /// <summary>Whether it lies flat on the window, its world points being pixels, above all that cameras show.</summary>
    protected internal virtual bool IsOnScreen => false;

    /// <summary>Adds what there is to see. Called when something that is drawn has changed, in drawing order.</summary>
    protected internal abstract void Draw(DrawList list);

    /// <summary>Whether this camera may show it; the layer mask was tested before.</summary>
    protected internal virtual bool IsFor(Camera camera) => true;

    protected override void WhenEnabled() => Regroup();
    protected override void WhenDisabled() => Regroup();

    protected override void WhenParentChanged()
    {
        Regroup();
        Host = null;
    }

    /// <summary>Sets a field and triggers a redraw if the value changed.</summary>
    protected static void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Drawing.Touch();
    }

    void ChangeSorting<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsOn) Regroup();
    }

    void Regroup()
    {
        Drawing.TouchTree();
        if (Host is { } host) host.MarkOrder();
        Canvas.MarkAbove(Transform);
    }
}
