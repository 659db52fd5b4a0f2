/*
 * Gathers the cells of the chosen areas into one set and builds a single mesh from them. A change
 * of any area restarts a short wait, after which Recalculate reads the state of all areas again,
 * so it doesn't matter which area changed. Init marks a new grid, for which the first mesh goes
 * through Apply and later ones through ApplySoft.
 */
namespace Vantor.SDK;

/// <summary>Covers all open areas, or all locked ones, with one mesh.</summary>
public class AreaOverlay : AreaMeshBase
{
    [Description("covers the locked areas instead of the open ones")]
    public bool InvertSelection;

    [Description("so many cells around each area are covered too")]
    public int ExpandSelection;

    bool isCalculated;

    public override void Init(Vector3 center, int width, int depth)
    {
        isCalculated = false;
        base.Init(center, width, depth);
    }

    /// <summary>Rebuilds the mesh two frames after the last of several changes.</summary>
    public void Recalculate(Area area, bool unlocked)
    {
        StopAllCoroutines();
        StartCoroutine(RecalculateSoon());
    }

    public void Recalculate()
    {
        // A set, because expanded areas can overlap and a cell must count once. The size grows by
        // 2 per step, one on each side: 4 by 6 with ExpandSelection 1 becomes 6 by 8.
        var nodes = new HashSet<Node>();
        foreach (var area in AreaManager.Instance.Areas)
            if (area.Mode == Area.AreaMode.Normal && (area.Unlocked || area.UnlockedByDefault) != InvertSelection)
                nodes.UnionWith(ExpandSelection == 0 ? area.Nodes
                    : Map.Instance.GetNodesInArea(Map.GetBoundingBox(area.Center, area.Size + new Vector3(2, 0, 2) * ExpandSelection, false)));
        if (isCalculated)
            ApplySoft([.. nodes]);
        else
            Apply([.. nodes]);
        isCalculated = true;
    }

    protected override void OnAreaChanged(Area area, bool unlocked) => Recalculate(area, unlocked);

    IEnumerator RecalculateSoon()
    {
        yield return null;
        yield return null;
        Recalculate();
    }
}
