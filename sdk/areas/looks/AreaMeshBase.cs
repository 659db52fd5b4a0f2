namespace Vantor.SDK;

/// <summary>A mesh over the cells of areas. It follows the map's grid and updates when an area opens or closes.</summary>
public abstract class AreaMeshBase : TiledAreaBase
{
    public virtual void Init(Vector3 center, int width, int depth)
    {
        Area.OnGlobalUnlocked -= OnAreaChanged;
        if (AreaManager.Instance == null)
            return;
        Area.OnGlobalUnlocked += OnAreaChanged;
        UpdateGrid(center, width, depth);
    }

    protected abstract void OnAreaChanged(Area area, bool unlocked);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Map.OnGridInitialized += Init;
        if (Map.IsInitialized)
            Init(Map.Instance.Center, Map.Instance.Size.X, Map.Instance.Size.Y);
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Map.OnGridInitialized -= Init;
        Area.OnGlobalUnlocked -= OnAreaChanged;
    }
}
