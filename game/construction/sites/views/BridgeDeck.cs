/*
 * Makes the map nodes under a finished bridge into deck and road, and gives them their earlier
 * tags back in DeInit. Init subscribes and tries at once; the bridge's completion and each bake of
 * the map's regions call Lay again. Lay records the tags that DeInit restores.
 */
namespace Vantor.Game;

/// <summary>Turns the water under a finished bridge into a lane. The bridge leads along x.</summary>
public class BridgeDeck : SceneComponent, IEntityView
{
    readonly List<(Node Node, Node.Tag Before)> laid = [];
    EntityBase bridge;

    public void Init(EntityBase _base, EntityData _data)
    {
        bridge = _base;
        EntityBase.OnComplete += OnComplete;
        Map.OnRegionsBake += Lay;
        Lay();
    }

    public void DeInit(EntityBase _base, EntityData _data)
    {
        WhenDestroyed();
        foreach (var (node, before) in laid)
            (node.IsDeck, node.Tags) = (false, before);
        laid.Clear();
    }

    protected override void WhenDestroyed()
    {
        EntityBase.OnComplete -= OnComplete;
        Map.OnRegionsBake -= Lay;
    }

    void OnComplete(EntityBase entity)
    {
        // The event is static and reports other entities too.
        if (entity == bridge)
            Lay();
    }

    void Lay()
    {
        // Returning here loses nothing, as completion or the next bake calls Lay again.
        if (!bridge.isComplete || Map.Instance == null)
            return;
        laid.Clear();
        foreach (var node in Map.Instance.GetNodesInArea(new Bounds(bridge.Position, new Vector3(bridge.Size.X, 0, 1))))
        {
            // The old tags have to be recorded before the next statement overwrites them.
            laid.Add((node, node.Tags));
            (node.IsDeck, node.Tags) = (true, Node.Tag.Road);
        }
    }
}
