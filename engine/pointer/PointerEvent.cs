namespace Vantor.Engine;

/// <summary>The data passed to pointer event handlers. One instance is used for a whole press. Points are pixels from the bottom left.</summary>
public sealed class PointerEvent(Vector2 position)
{
    public Vector2 Position { get; set; } = position;

    /// <summary>Where the press began.</summary>
    public Vector2 PressPosition { get; set; } = position;

    /// <summary>The movement since the last frame.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>The steps of the mouse wheel; positive is away from the player.</summary>
    public float Wheel { get; set; }

    /// <summary>The press became a drag; still true in the click that may end it.</summary>
    public bool Dragging { get; set; }

    /// <summary>The release may still count as a click.</summary>
    public bool Eligible { get; set; }

    /// <summary>The object that got the press.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object under the pointer.</summary>
    public SceneObject? Entered { get; set; }

    /// <summary>The object that receives the drag events. It may be replaced during the drag.</summary>
    public SceneObject? DragTarget { get; set; }

    /// <summary>A handler sets this to tell other handlers that it has acted on the event.</summary>
    public bool Used { get; set; }
}
