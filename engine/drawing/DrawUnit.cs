namespace Vantor.Engine;

/// <summary>
/// Something that is sorted as one for drawing: a painter, a group of painters, or a whole canvas. Units are sorted by layer, then by order, then by
/// depth along the camera's sorting axis, and then by tree order. Later units are drawn on top.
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

    /// <summary>The number of the drawing pass in which it was last visible.</summary>
    internal int SeenIn { get; set; }

    /// <summary>The bit of its object's layer, or for a group those of all members.</summary>
    internal int Layers { get; set; }

    /// <summary>Whether it is a canvas or a group with one. Only canvases choose their camera or lie flat on the window.</summary>
    internal bool HasCanvas { get; set; }

    /// <summary>The canvas that draws this unit between its own pictures, if any.</summary>
    internal CanvasContent? Host { get; set; }

    /// <summary>Whether it is drawn in window pixels, above everything that cameras show.</summary>
    internal virtual bool IsOnScreen => false;

    /// <summary>Adds its triangles to the list. It is called in drawing order, and only when something in the scene has changed.</summary>
    protected internal abstract void Draw(DrawList list);

    /// <summary>Whether this camera may show it; the layer mask was tested before.</summary>
    internal virtual bool IsFor(Camera camera) => true;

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
        if (Equality.AreEqual(field, value))
            return;
        field = value;
        Drawing.Touch();
    }

    private protected void ChangeSorting<T>(ref T field, T value)
    {
        if (Equality.AreEqual(field, value))
            return;
        field = value;
        if (IsOn)
            Regroup();
    }

    void Regroup()
    {
        Drawing.TouchTree();
        if (Host is { } host)
            host.MarkOrder();
        Canvas.MarkAbove(Transform);
    }
}
