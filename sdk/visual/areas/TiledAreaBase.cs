namespace Vantor.SDK;

/// <summary>
/// Covers ground cells with one flat mesh: a fill, borders along the edges, and outer and inner corners. It is independent of
/// the map: callers set the grid size once and then pass the cells.
/// </summary>
[Needs(typeof(MeshPainter))]
public abstract partial class TiledAreaBase : SceneComponent, ITemplateLoaded
{
    const float FadesPerSecond = 3;

    static readonly int ColorProperty = Material.PropertyId("_Color");

    [Stored, Description("where patterns come from when the template is loaded")]
    AreaTiles tiles;

    [Stored, Description("by the number of their type; what has none is not drawn")]
    Pattern[] patterns = [];

    [Description("whether the inner cells are drawn one by one, or merged into one picture")]
    public OptimizationType OptimizeCenter = OptimizationType.OptimizedSimple;
    [Description("whether the border cells are drawn one by one, or merged")]
    public OptimizationType OptimizeSides = OptimizationType.OptimizedSimple;

    [Description("lays a second picture below the whole area, with the painter's second material")]
    public bool BackgroundAsSubmesh;

    [Description("fades from one mesh to the next")]
    public bool DoAnimate;

    [Description("whether the area ends at the border of the grid, also where corners are judged")]
    public bool EmptyOutsideBorders = true;

    [Description("shows the former mesh while it fades; made if there is none")]
    [Stored, StoredAs("HighlightPrefab")] protected SceneObject HighlightTemplate;

    MeshPainter _filter;
    Mesh prevMesh;
    SceneObject tempObj;

    public MeshPainter Filter => _filter != null ? _filter : _filter = SceneObject.Get<MeshPainter>();

    public static void DestroyObject(EngineObject _object) => Destroy(_object);

    /// <summary>Builds the mesh for these cells within the call.</summary>
    public void Apply(IReadOnlyList<ITile> _nodes)
    {
        for (var steps = Build(_nodes); steps.MoveNext();) { }
    }

    /// <summary>Builds the mesh over the next frames, and cancels a build that is still running.</summary>
    public void ApplySoft(IReadOnlyList<ITile> _nodes)
    {
        StopAllCoroutines();
        StartCoroutine(Build(_nodes));
    }

    /// <summary>Shows another mesh; null hides the area.</summary>
    public void SwitchMeshes(Mesh _meshNew) => SwitchMeshes(_meshNew, Filter.Mesh);

    /// <summary>Called with every finished mesh before it is shown.</summary>
    protected virtual void MeshCalculated(Mesh _mesh) { }

    /// <summary>Shows the new mesh and destroys the previous one, at once or after it has faded.</summary>
    protected virtual void SwitchMeshes(Mesh _meshNew, Mesh _meshPrevious)
    {
        Filter.Mesh = _meshNew;
        if (!DoAnimate || StartCoroutine(CrossFade(_meshPrevious)) == null)
            DestroyObject(_meshPrevious);
    }

    protected override void WhenCreated()
    {
        if (HighlightTemplate != null)
            return;
        HighlightTemplate = new SceneObject("Copy");
        HighlightTemplate.SetActive(false);
        HighlightTemplate.Transform.SetParent(Transform, false);
        var painter = HighlightTemplate.Add<MeshPainter>();
        (painter.SharedMaterials, painter.SortLayer, painter.SortOrder) = (Filter.SharedMaterials, Filter.SortLayer, Filter.SortOrder);
        HighlightTemplate.Add<MonoBase>();
    }

    protected override void WhenDestroyed()
    {
        FreeGrid();
        DestroyObject(prevMesh);
        if (Filter != null)
            DestroyObject(Filter.Mesh);
    }

    void ITemplateLoaded.TemplateLoaded()
    {
        if (tiles != null)
            patterns = Pattern.MakeTable(tiles.Parts);
    }

    IEnumerator CrossFade(Mesh previous)
    {
        if (previous == null)
        {
            Filter.Block = null;
            yield break;
        }
        DestroyObject(prevMesh);
        prevMesh = previous;
        if (tempObj == null)
            tempObj = HighlightTemplate.Clone(Transform);
        var copy = tempObj.Get<MeshPainter>();
        copy.Mesh = previous;
        tempObj.SetActive(true);
        for (var t = 0f; t < 1; t += FadesPerSecond * FrameTime.Delta)
        {
            Fade(Filter, t);
            Fade(copy, 1 - t);
            yield return null;
        }
        Filter.Block = copy.Block = null;
        tempObj.SetActive(false);
        DestroyObject(prevMesh);
        prevMesh = null;
    }

    protected static void Fade(MeshPainter painter, float strength)
    {
        var color = painter.SharedMaterial == null ? Color.White : painter.SharedMaterial.Color;
        color.A *= strength;
        (painter.Block ??= new()).Set(ColorProperty, color);
    }

    /// <summary>The view of a cell that areas need.</summary>
    public interface ITile
    {
        /// <summary>Column + row × width; below 0 when it is not on the grid.</summary>
        int NodeInGridIndex { get; }
    }

    /// <summary>How cells that look alike are drawn.</summary>
    public enum OptimizationType
    {
        /// <summary>Each cell is drawn separately.</summary>
        Tiled,
        /// <summary>The cells are drawn as one stretched picture.</summary>
        OptimizedSimple,
        /// <summary>The cells are drawn as one repeating picture, which needs its own texture.</summary>
        OptimizedRepeat,
        /// <summary>Borders are drawn as several pictures of roughly their natural length.</summary>
        OptimizedTiled,
    }
}
