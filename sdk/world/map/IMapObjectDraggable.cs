namespace Vantor.SDK;

/// <summary>The player may move it.</summary>
public interface IMapObjectDraggable : IMapObject
{
    /// <summary>Not right now, perhaps.</summary>
    bool Draggable { get; }

    /// <summary>All must agree to each cell that it is to stand on. May be null.</summary>
    List<INodeChecker> GetNodeCheckers();

    void OnDragStart();
    void OnDragEnd();
}
