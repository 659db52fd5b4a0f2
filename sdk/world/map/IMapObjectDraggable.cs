namespace Vantor.SDK;

/// <summary>The player may move it.</summary>
public interface IMapObjectDraggable : IMapObject
{
    /// <summary>Whether the player may move it right now.</summary>
    bool Draggable { get; }

    /// <summary>Returns the checkers that must all accept each cell under the object. The result may be null.</summary>
    List<INodeChecker> GetNodeCheckers();

    void OnDragStart();
    void OnDragEnd();
}
