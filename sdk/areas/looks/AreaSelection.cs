/*
 * Shows one highlight mesh at a time and fades between the old and the new. ShowHighlight takes
 * the mesh of an area from the cache or has it built, and MeshCalculated then stores it under the
 * area held in currentlyApplied. The cache owns its meshes: they are destroyed when they are
 * pushed out, when their area opens, or when the grid or this component goes. A mesh outside the
 * cache is destroyed once it has been replaced.
 */
namespace Vantor.SDK;

/// <summary>Lights up the area that the player has selected. It keeps the meshes of the last few areas.</summary>
public class AreaSelection : AreaMeshBase
{
    const int cacheSize = 5;
    const float FadeInSpeed = 8, FadeOutSpeed = 3;

    /// <summary>The cached meshes with the indices of their areas, the oldest first.</summary>
    readonly List<(int Index, Mesh Mesh)> areaMeshes = [];

    /// <summary>The area whose mesh is being built.</summary>
    Area currentlyApplied;

    public static AreaSelection instance { get; private set; }

    public override void Init(Vector3 center, int width, int depth)
    {
        // The cached meshes belong to the former grid, so they go before the new one is set up.
        FreeGrid();
        ClearAll();
        base.Init(center, width, depth);
    }

    /// <summary>Null hides the highlight, and so does scrolling.</summary>
    public void ShowHighlight(Area area)
    {
        if (area == null || !IsInitialized)
        {
            HideHighlight();
            return;
        }
        // Removing the handler first keeps it subscribed just once, however often areas are
        // selected in a row.
        GameCamera.OnScrollBegin -= HideHighlight;
        GameCamera.OnScrollBegin += HideHighlight;
        StopBuilding();
        var cached = CachedMesh(area.Index);
        if (cached != null)
        {
            SwitchMeshes(cached);
            return;
        }
        currentlyApplied = area;
        ApplySoft(area.Nodes);
    }

    public void ShowHighlight(List<Node> nodes)
    {
        if (nodes == null || !IsInitialized)
            return;
        // With no area set, MeshCalculated leaves the mesh out of the cache, as a free list of
        // cells has no index to find it by.
        currentlyApplied = null;
        ApplySoft(nodes);
    }

    public void HideHighlight()
    {
        if (!IsInitialized)
            return;
        GameCamera.OnScrollBegin -= HideHighlight;
        // A mesh that is still being built would appear after all.
        StopBuilding();
        SwitchMeshes(null);
    }

    public void ClearCache(Area area, bool unlocked)
    {
        if (unlocked)
            ClearCache(area.Index);
    }

    public void ClearCache(int areaIndex) => ClearCache(CachedMesh(areaIndex));

    public void ClearCache(Mesh mesh)
    {
        areaMeshes.RemoveAll(cached => ReferenceEquals(cached.Mesh, mesh));
        DestroyObject(mesh);
    }

    protected override void OnAreaChanged(Area area, bool unlocked) => ClearCache(area, unlocked);

    protected override void MeshCalculated(Mesh _mesh)
    {
        if (currentlyApplied == null)
            return;
        _mesh.ObjectName = currentlyApplied.ObjectName + "_mesh";
        areaMeshes.Add((currentlyApplied.Index, _mesh));
        // The order is that of building, and a cache hit doesn't change it. A sixth mesh pushes
        // out the one at index 0.
        while (areaMeshes.Count > cacheSize)
            ClearCache(areaMeshes[0].Mesh);
        currentlyApplied = null;
    }

    protected override void SwitchMeshes(Mesh _meshNew, Mesh _meshPrevious)
    {
        Filter.Mesh = _meshNew;
        if (_meshNew != null && DoAnimate)
        {
            StopAllCoroutines();
            StartCoroutine(FadeIn());
        }
        if (_meshPrevious == null)
            return;
        if (!DoAnimate || !SceneObject.ActiveInTree)
        {
            Release(_meshPrevious);
            return;
        }
        var copy = HighlightTemplate.Clone(Transform, position: Transform.Position, active: true);
        copy.Get<MeshPainter>().Mesh = _meshPrevious;
        // The fade runs on the copy, so StopAllCoroutines on this component can't cut it short and
        // leave the copy and its mesh behind.
        copy.Get<MonoBase>().StartCoroutine(FadeOut(copy.Get<MeshPainter>(), _meshPrevious));
    }

    protected override void WhenCreated()
    {
        instance = this;
        base.WhenCreated();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        GameCamera.OnScrollBegin -= HideHighlight;
        ClearAll();
        // A newer instance may have taken the place already and must keep it.
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    /// <summary>
    /// When nothing matches, Find returns a default tuple, whose Mesh is null.
    /// </summary>
    Mesh CachedMesh(int index) => areaMeshes.Find(cached => cached.Index == index).Mesh;

    void StopBuilding()
    {
        currentlyApplied = null;
        StopAllCoroutines();
    }

    void ClearAll()
    {
        areaMeshes.ForEach(static cached => DestroyObject(cached.Mesh));
        areaMeshes.Clear();
    }

    void Release(Mesh mesh)
    {
        // A cached mesh may be shown again, so only one outside the cache is destroyed here.
        if (!areaMeshes.Exists(cached => ReferenceEquals(cached.Mesh, mesh)))
            DestroyObject(mesh);
    }

    IEnumerator FadeIn()
    {
        for (var alpha = 0f; alpha < 1; alpha += FadeInSpeed * FrameTime.Delta)
        {
            Fade(Filter, alpha);
            yield return null;
        }
        // The loop ends without drawing an alpha of 1, so the full value is set here.
        Fade(Filter, 1);
    }

    IEnumerator FadeOut(MeshPainter copy, Mesh mesh)
    {
        for (var alpha = 1f; alpha > 0; alpha -= FadeOutSpeed * FrameTime.Delta)
        {
            Fade(copy, alpha);
            yield return null;
        }
        Destroy(copy.SceneObject);
        Release(mesh);
    }
}
