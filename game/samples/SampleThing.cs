namespace Vantor.Game;

/// <summary>Stands on the map of a sample; a long press lifts it, and it comes to rest where nothing else stands.</summary>
public sealed class SampleThing : MapCollider, IMapObjectDraggable, INodeChecker
{
    List<INodeChecker> checkers;

    public bool Draggable => true;

    public List<INodeChecker> GetNodeCheckers() => checkers ??= [this];

    public bool IsAvailable(IMapObject mapObject, Node node) => node.Walkable && node.IsFree(mapObject);

    public void OnDragStart() { }
    public void OnDragEnd() { }

    public override void OnTapCharged()
    {
        base.OnTapCharged();
        Map.Instance.StartDrag(this);
    }
}
