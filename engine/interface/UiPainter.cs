namespace Vantor.Engine;

/// <summary>
/// The base of everything that is drawn on a canvas. Its mesh is rebuilt only after it was marked, and is then passed through the enabled
/// <see cref="MeshEffect"/>s of its object. An object can have one painter; put another on a child.
/// </summary>
[Needs(typeof(RectTransform))]
public abstract class UiPainter : SceneComponent
{
    static readonly List<UiPainter> waiting = [];
    static readonly List<MeshEffect> effects = [];

    /// <summary>Counts the mesh rebuilds on all canvases.</summary>
    internal static int Rebuilds { get; private set; }

    bool isWaiting, materialChanged, verticesChanged;
    float softPixel;

    [field: Stored] public Color Color { get; set => Change(ref field, value); } = Color.White;

    [field: Stored, Description("left out, Material.DefaultInterface")]
    public Material? Material { get; set => Change(ref field, value, andMaterial: true); }

    [field: Stored, Description("it receives pointer events, even when transparent, and blocks them from what lies behind it")]
    public bool CatchesPointer { get; set; } = true;

    public virtual Material MaterialForRendering => Material != null ? Material : Material.DefaultInterface;

    /// <summary>The texture of its mesh, or null for a plain colour.</summary>
    public virtual Texture? MainTexture => null;

    /// <summary>The nearest canvas at or above its object.</summary>
    public Canvas? Canvas => SceneObject.GetAbove<Canvas>(true);

    public RectTransform Area => (RectTransform)Transform;

    /// <summary>Returns the matrix from its mesh to world space. It is called whenever the painter has moved or changed.</summary>
    internal virtual Matrix4x4 PlaceToDraw() => Transform.LocalToWorld;

    internal VertexBuffer Mesh { get; } = new();

    /// <summary>The rectangle around the mesh.</summary>
    internal Rect MeshBounds { get; private set; }

    internal Material? DrawnMaterial { get; private set; }
    internal Texture? DrawnTexture { get; private set; }

    /// <summary>The content of the canvas that shows it.</summary>
    internal CanvasContent? DrawnBy { get; set; }

    /// <summary>Incremented whenever the mesh is rebuilt.</summary>
    internal int MeshStamp { get; private set; }

    /// <summary>Marks the mesh to be rebuilt before the next drawing.</summary>
    public void MarkVertices()
    {
        verticesChanged = true;
        Wait();
    }

    /// <summary>Marks the material and texture to be updated before the next drawing.</summary>
    public void MarkMaterial()
    {
        materialChanged = true;
        Wait();
    }

    /// <summary>Whether its mesh may end where the picture is not transparent yet.</summary>
    protected virtual bool HasHardEdges => true;

    /// <summary>Gives a turned mesh soft edges, and an upright one its own again.</summary>
    /// <param name="pixel">The length of a pixel in the space of its transform; 0 for hard edges.</param>
    internal void SoftenEdges(float pixel)
    {
        // While it is scaled by a motion, the edges need not follow at every step.
        if (!HasHardEdges || (pixel >= softPixel * 0.7f && pixel <= softPixel * 1.4f))
            return;
        softPixel = pixel;
        UpdateGeometry();
    }

    /// <summary>Updates the material and the texture that it is drawn with.</summary>
    protected virtual void UpdateMaterial()
    {
        Material material = MaterialForRendering;
        Texture? texture = MainTexture;
        if (ReferenceEquals(material, DrawnMaterial) && ReferenceEquals(texture, DrawnTexture))
            return;
        (DrawnMaterial, DrawnTexture) = (material, texture);
        Canvas.MarkAbove(Transform);
    }

    /// <summary>Makes the mesh.</summary>
    protected virtual void UpdateGeometry()
    {
        Mesh.Clear();
        if (Area.Size is { X: > 0, Y: > 0 })
            OnPopulateMesh(Mesh);
        ApplyEffects();
        MeasureMesh();
        MeshStamp++;
        Rebuilds++;
        Drawing.Touch();
    }

    /// <summary>Adds its triangles, in the space of its transform.</summary>
    protected virtual void OnPopulateMesh(VertexBuffer mesh) { }

    /// <summary>Returns the size that it wants along an axis (0 is the width), or a negative number if it has no preference.</summary>
    protected internal virtual float SizeFor(LayoutSize kind, int axis) => -1;

    protected override void WhenEnabled()
    {
        Area.Painter = this;
        MarkMaterial();
        MarkVertices();
        Layout.Mark(Area);
        Canvas.MarkAbove(Area);
    }

    protected override void WhenDisabled()
    {
        if (Area.Painter == this)
            Area.Painter = null;
        Layout.Mark(Area);
        if (DrawnBy is { } content)
            content.MarkOrder();
        // Its mesh will be made anew when it is enabled.
        Mesh.Release();
        (DrawnMaterial, DrawnTexture) = (null, null);
    }

    protected override void WhenParentChanged()
    {
        if (DrawnBy is { } content)
            content.MarkOrder();
        Canvas.MarkAbove(Transform);
    }

    /// <summary>Sets a field that affects the appearance, and schedules a rebuild if the value changed.</summary>
    protected void Change<T>(ref T field, T value, bool andMaterial = false, bool andLayout = false)
    {
        if (Equality.AreEqual(field, value))
            return;
        field = value;
        MarkVertices();
        if (andMaterial)
            MarkMaterial();
        if (andLayout)
            Layout.Mark(Transform);
    }

    /// <summary>Rebuilds all marked painters, including those marked during the rebuild.</summary>
    internal static void RebuildMarked()
    {
        if (Drawing.IsPictureHeld)
            return;
        for (int i = 0; i < waiting.Count; i++)
            try { waiting[i].Rebuild(); }
            catch (Exception e) { EngineLog.Exception(e, waiting[i]); }
        waiting.Clear();
    }

    /// <summary>Marks the active painters whose sprites have moved to another texture.</summary>
    internal static void CheckTextures()
    {
        foreach (var painter in SceneObject.All<UiPainter>())
            if (painter.IsActiveAndEnabled && !ReferenceEquals(painter.MainTexture, painter.DrawnTexture))
            {
                painter.MarkMaterial();
                painter.MarkVertices();
            }
    }

    void Rebuild()
    {
        isWaiting = false;
        if (!IsActiveAndEnabled)
            return;
        if (materialChanged)
        {
            materialChanged = false;
            UpdateMaterial();
        }
        if (verticesChanged)
        {
            verticesChanged = false;
            UpdateGeometry();
        }
    }

    void Wait()
    {
        // A hidden one is marked again when it is enabled.
        if (isWaiting || !IsOn)
            return;
        isWaiting = true;
        waiting.Add(this);
    }

    void MeasureMesh()
    {
        if (Mesh.Count == 0)
            return;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly Vertex vertex in Mesh.Vertices)
            (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        MeshBounds = Rect.FromCorners(min.X, min.Y, max.X, max.Y);
        if (softPixel > 0)
            MeshBounds = SoftEdges.Add(Mesh, MeshBounds, softPixel);
    }

    void ApplyEffects()
    {
        SceneObject.GetAll(effects);
        foreach (MeshEffect effect in effects)
            if (effect.IsActiveAndEnabled)
                effect.ModifyMesh(Mesh);
        effects.Clear();
    }
}
