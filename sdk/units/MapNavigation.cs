/*
 * Builds a navigation grid from the map and publishes it as NavGrid.Current. Rebuild makes a new
 * grid on start, and when the map's grid is initialized or its regions are baked. Between
 * rebuilds, Copy and Apply bring over just the node or barrier that an event names.
 */
namespace Vantor.SDK;

/// <summary>Keeps the navigation grid equal to the map: water, scenery and everything that stands on a cell block it, and a <see cref="WalkBarrier"/> stands between cells.</summary>
public class MapNavigation : SceneComponent
{
    [Stored, Description("walkers go this many cells along a lane to avoid one cell of grass")]
    float grassCost = 3;

    NavGrid grid;

    protected override void WhenEnabled()
    {
        Map.OnGridInitialized += OnGridInitialized;
        Map.OnRegionsBake += Rebuild;
        Map.OnNodeAdd += OnNodeChanged;
        Map.OnNodeRemove += OnNodeChanged;
        Node.OnTagChanged += Copy;
        WalkBarrier.OnChanged += Apply;
    }

    protected override void WhenStarted() => Rebuild();

    protected override void WhenDisabled()
    {
        Map.OnGridInitialized -= OnGridInitialized;
        Map.OnRegionsBake -= Rebuild;
        Map.OnNodeAdd -= OnNodeChanged;
        Map.OnNodeRemove -= OnNodeChanged;
        Node.OnTagChanged -= Copy;
        WalkBarrier.OnChanged -= Apply;
        // Another component may have published its own grid since, and that one must stay.
        if (NavGrid.Current == grid)
            NavGrid.Current = null;
        grid = null;
    }

    void OnGridInitialized(Vector3 center, int width, int depth) => Rebuild();

    void OnNodeChanged(Node node, IMapObject mapObject) => Copy(node);

    void Rebuild()
    {
        var map = Map.Instance;
        if (map == null || map[0] == null)
            return;
        NavGrid.Current = grid = new NavGrid(map[0].WorldPosition, map.Size);
        grid.AreaCosts[Node.Tag.Normal] = grassCost;
        foreach (var node in map)
            Copy(node);
        // The new grid has none of the old walls, so the barriers are applied again.
        foreach (var barrier in WalkBarrier.All)
            Apply(barrier, true);
    }

    void Apply(WalkBarrier barrier, bool stands)
    {
        // A change before the first grid may be skipped, because Rebuild goes through
        // WalkBarrier.All.
        if (grid != null)
            foreach (var (from, to) in barrier.Lines)
                grid.SetWall(from, to, stands);
    }

    void Copy(Node node)
    {
        // A node that the map no longer holds at its position must not overwrite its successor. A
        // walkable deck stays open even when it is not free.
        if (grid != null && Map.Instance != null && Map.Instance[node.Position] == node)
            grid[node.Position] = node.Walkable && (node.IsDeck || node.IsFree(null)) ? node.Tags.Value : NavGrid.Blocked;
    }
}
