namespace Vantor.Engine;

/// <summary>
/// Draws the pictures on and below its object in tree order, with later siblings on top. A disabled canvas hides them and blocks their pointer
/// events, while their objects stay active. The outermost canvas sets the position and size of its own rectangle, except in world mode. A nested
/// canvas shares those settings but may have its own sorting.
/// </summary>
[Needs(typeof(RectTransform))]
public sealed class Canvas : DrawUnit
{
    internal const float DefaultPixelsPerUnit = 100;

    static readonly Vector2 usualReference = new(1280, 720);
    static readonly List<Canvas> created = [], enabled = [];

    readonly CanvasContent content;
    (Int2 Pixels, Vector3 Place, Quaternion Turn, float Height) fitted;
    float scale = 1;

    static Canvas()
    {
        GameLoop.Resized += FitAll;
        // Canvases are fitted before the layout, which needs their sizes, and refreshed after it has sized the pictures.
        GameLoop.Add(FramePhase.Layout, -10, FitAll);
        GameLoop.Add(FramePhase.Layout, 10, RefreshAll);
        Atlas.Registered += static _ => enabled.ForEach(static canvas => MarkPictures(canvas.Transform));
    }

    public Canvas() => content = new(this);

    [field: Stored, Description("directly on the window, on a plane in front of a camera, or in the world")]
    public CanvasMode Mode { get; set => ChangePlace(ref field, value); }

    [field: Stored, Description("the camera whose view it fills in the mode CanvasMode.Camera; without one it lies on the window")]
    public Camera? WorldCamera { get; set => ChangePlace(ref field, value); }

    [field: Stored, Description("its distance from its camera")]
    public float PlaneDistance { get; set => ChangePlace(ref field, value); } = 100;

    [field: Stored, Description("the minimum size in canvas units; the canvas fills the window. With zero, a unit is a pixel")]
    public Vector2 ReferenceSize { get; set => ChangePlace(ref field, value); } = usualReference;

    [field: Stored, Description("canvas units for a world unit of its sprites")]
    public float PixelsPerUnit { get; set; } = DefaultPixelsPerUnit;

    /// <summary>Inside another canvas: uses its own layer and order instead of its place in the tree.</summary>
    [field: Stored]
    public bool OwnSorting
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsOn)
                MarkAbove(Transform);
        }
    }

    /// <summary>Enabled canvases of active objects.</summary>
    public static IReadOnlyList<Canvas> All => enabled;

    public RectTransform Area => (RectTransform)Transform;

    /// <summary>The outermost canvas that it is part of.</summary>
    public Canvas Root
    {
        get
        {
            Canvas root = this;
            for (Transform? t = Transform.Parent; t != null; t = t.Parent)
                if (t is RectTransform { OwnCanvas: { } outer })
                    root = outer;
            return root;
        }
    }

    /// <summary>The <see cref="Scale"/> of a canvas with the usual reference size.</summary>
    internal static float UsualScale => Math.Min(GameLoop.ScreenSize.X / usualReference.X, GameLoop.ScreenSize.Y / usualReference.Y);

    /// <summary>Window pixels per canvas unit; 1 in world mode.</summary>
    public float Scale => Root.scale;

    /// <summary>The camera that shows it, or null when it is drawn directly on the window.</summary>
    public Camera? ViewCamera => Root switch
    {
        { Mode: CanvasMode.Screen } => null,
        { Mode: CanvasMode.World, WorldCamera: var camera } => camera != null ? camera : Camera.Main,
        { WorldCamera: var camera } => camera,
    };

    /// <summary>True if it is sorted by its own layer and order. Nested canvases without their own sorting are drawn with it.</summary>
    internal bool Sorts => OwnSorting || Root == this;

    internal override bool IsOnScreen => ViewCamera == null;

    public override Bounds Bounds => content.Bounds;

    /// <summary>Fills the list with the pictures at a point of the screen that catch the pointer, the foremost first.</summary>
    public void FindAt(Vector2 screen, List<UiPainter> found)
    {
        if (IsActiveAndEnabled && Sorts)
            content.FindAt(screen, ViewCamera, found);
    }

    internal override bool IsFor(Camera camera) => Root is var root && (root.Mode == CanvasMode.World || root.WorldCamera == camera);

    protected internal override void Draw(DrawList list)
    {
        if (Sorts)
            content.Draw(list);
    }

    protected override void WhenCreated()
    {
        created.Add(this);
        Area.OwnCanvas = this;
    }

    protected override void WhenDestroyed()
    {
        created.Remove(this);
        content.Release();
        if (Area.OwnCanvas == this)
            Area.OwnCanvas = null;
    }

    protected override void WhenEnabled()
    {
        enabled.Add(this);
        Fit();
        base.WhenEnabled();
        MarkPictures(Transform);
    }

    protected override void WhenDisabled()
    {
        enabled.Remove(this);
        content.Release();
        base.WhenDisabled();
    }

    protected override void WhenParentChanged()
    {
        fitted = default;
        Fit();
        base.WhenParentChanged();
    }

    /// <summary>Call this when something was added, removed or moved in the tree, so the canvas that draws it collects its content again.</summary>
    internal static void MarkAbove(Transform place)
    {
        for (Transform? t = place; t != null; t = t.ParentOrNone)
        {
            if (t is not RectTransform { OwnCanvas: { } canvas })
                continue;
            canvas.content.MarkOrder();
            if (canvas.OwnSorting && t != place)
                return;
        }
    }

    /// <summary>Call this when masking or fading has changed for the canvases above and below a transform.</summary>
    internal static void MarkAround(Transform place)
    {
        MarkAbove(place);
        foreach (Canvas canvas in created)
            if (canvas.Transform.IsChildOf(place))
                canvas.content.MarkOrder();
    }

    /// <summary>Brings all canvases in line with the window and their cameras.</summary>
    static void FitAll()
    {
        for (int i = 0; i < enabled.Count; i++)
            enabled[i].Fit();
    }

    /// <summary>Applies the pending changes of all canvases.</summary>
    static void RefreshAll()
    {
        UiPainter.RebuildMarked();
        // Disabled canvases are refreshed too, because they hide the sprites and effects below them.
        foreach (Canvas canvas in created)
            if (canvas.SceneObject.ActiveInTree && canvas.Sorts)
                canvas.content.Refresh();
    }

    void Fit()
    {
        if (Mode == CanvasMode.World || !IsActiveAndEnabled || Root != this)
            return;
        Camera? camera = ViewCamera;
        var view = (Pixels: GameLoop.ScreenSize, Place: Vector3.Zero, Turn: Quaternion.Identity, Height: 0f);
        if (camera != null)
        {
            float height = camera.Orthographic ? camera.Size * 2 : MathF.Tan(camera.FieldOfView * MathF.PI / 360) * PlaneDistance * 2;
            view = (new(camera.PixelWidth, camera.PixelHeight), camera.Transform.Position + camera.Transform.Forward * PlaneDistance, camera.Transform.Rotation, height);
        }
        if (view == fitted)
            return;
        fitted = view;
        Vector2 pixels = new(view.Pixels.X, view.Pixels.Y);
        scale = ReferenceSize is { X: > 0, Y: > 0 } ? Math.Min(pixels.X / ReferenceSize.X, pixels.Y / ReferenceSize.Y) : 1;
        Area.Pivot = Area.AnchorMin = Area.AnchorMax = new(0.5f, 0.5f);
        Area.LocalScale = new(camera != null ? scale * view.Height / pixels.Y : scale);
        Area.Rotation = view.Turn;
        Area.Position = camera != null ? view.Place : new(pixels / 2, 0);
        Area.SizeDelta = pixels / scale;
    }

    /// <summary>Marks all descendant pictures for rebuilding, except those on disabled canvases.</summary>
    static void MarkPictures(Transform place)
    {
        if (place is RectTransform { Painter: { } painter })
        {
            painter.MarkMaterial();
            painter.MarkVertices();
        }
        for (int i = 0; i < place.ChildCount; i++)
            if (place.Child(i) is not RectTransform { OwnCanvas.Enabled: false })
                MarkPictures(place.Child(i));
    }

    void ChangePlace<T>(ref T field, T value)
    {
        if (Equality.AreEqual(field, value))
            return;
        field = value;
        fitted = default;
        Drawing.Touch();
        Fit();
    }
}
