/*
 * Repaints the targets of a carried destroyer and restores them when the drag ends or this
 * component is destroyed. WhenStarted finds the destroyer through its view and subscribes to the
 * map's drag events; each start or progress report about this object rebuilds the highlight from
 * what DestroyerLogic chooses at that moment. Cache remembers the repainted painters, and swapMap
 * leads from one material to the other and back.
 */
namespace Vantor.Game;

/// <summary>While the player carries a destroyer, gives another material to everything that it would clear.</summary>
public class BasicDestroyerHighlight : SceneComponent
{
    [Stored, Description("pictures with any other material stay as they are")]
    SwapMap[] swapMap = [];

    /// <summary>The first painter of each highlighted view.</summary>
    readonly Dictionary<SceneObject, Painter> Cache = [];

    EntityDestroyer destroyer;
    IMapObject mapObject;

    /// <summary>The first entry that names the material on either side, or null.</summary>
    public SwapMap TryGetMap(Material material) => Array.Find(swapMap, map => map.swapMaterial == material || map.initialMaterial == material);

    public virtual void UpdateHighlight()
    {
        if (swapMap.Length == 0 || destroyer == null || destroyer.DestroyerLogic == null)
            return;
        // Clearing first restores what the destroyer has moved away from; the loop then repaints
        // what it would clear now.
        ClearHighlight();
        foreach (var entity in destroyer.DestroyerLogic.GetEntities(destroyer))
            if (entity.GetViewComponentInChildren<Painter>() is var painter && painter != null && TryGetMap(painter.SharedMaterial) is { } map)
            {
                // Assignment by key tolerates an entity that GetEntities lists twice.
                Cache[entity.ViewGameObject] = painter;
                painter.SharedMaterial = map.swapMaterial;
            }
    }

    public virtual void ClearHighlight()
    {
        foreach (var painter in Cache.Values)
            if (painter != null && TryGetMap(painter.SharedMaterial) is { } map)
                painter.SharedMaterial = map.initialMaterial;
        Cache.Clear();
    }

    protected override void WhenStarted()
    {
        mapObject = SceneObject.Get<IMapObject>();
        var view = SceneObject.Get<EntityDestroyerView>();
        // Without a destroyer nothing is subscribed, and the removals in WhenDestroyed then have
        // no effect.
        if (mapObject == null || view == null || view.Entity == null)
            return;
        destroyer = view.Entity;
        Map.OnDragStart += OnDragBegin;
        Map.OnDragCellProgress += OnDragInProcess;
        Map.OnDragFinalize += OnDragEnd;
        // The shop creates it while it is being carried.
        OnDragBegin(Map.DraggedObject);
    }

    protected virtual void OnDragBegin(IMapObject dragged)
    {
        if (dragged == mapObject)
            UpdateHighlight();
    }

    protected virtual void OnDragEnd(IMapObject dragged)
    {
        if (dragged == mapObject)
            ClearHighlight();
    }

    protected virtual void OnDragInProcess(IMapObject dragged, IList<Node> nodes, bool isAllowed) => OnDragBegin(dragged);

    protected override void WhenDestroyed()
    {
        Map.OnDragStart -= OnDragBegin;
        Map.OnDragCellProgress -= OnDragInProcess;
        Map.OnDragFinalize -= OnDragEnd;
        ClearHighlight();
    }

    public class SwapMap
    {
        [Description("left out, that of pictures without a material")]
        public Material initialMaterial;

        /// <summary>
        /// Also the way back: ClearHighlight looks up the painted material to find initialMaterial,
        /// and the first match counts, so each entry needs a swapMaterial of its own.
        /// </summary>
        public Material swapMaterial;
    }
}
