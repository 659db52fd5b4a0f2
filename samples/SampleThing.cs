namespace Vantor.Samples;

/// <summary>Stands on the map of a sample; a long press lifts it, and it comes to rest where nothing else stands.</summary>
public sealed class SampleThing : MapCollider, IMapObjectDraggable, INodeChecker
{
    // Above all that stands on the map, and above the cells that show where there is room.
    const int LiftedOrder = 200;

    static readonly Vector3 lift = new(0, 0.5f, 0);

    List<INodeChecker> checkers;

    public bool Draggable => true;

    public List<INodeChecker> GetNodeCheckers() => checkers ??= [this];

    public bool IsAvailable(IMapObject mapObject, Node node) => node.Walkable && node.IsFree(mapObject);

    public void OnDragStart() => Lift(lift, LiftedOrder, 0.15f);
    public void OnDragEnd() => Lift(Vector3.Zero, 0, 0.1f);

    public override void OnTapCharged()
    {
        base.OnTapCharged();
        Map.Instance.StartDrag(this);
    }

    void Lift(Vector3 place, int order, float time)
    {
        ScaleRoot.SceneObject.Get<SpritePainter>().SortOrder = order;
        Motion.LocalMove(ScaleRoot, place, time);
    }
}
