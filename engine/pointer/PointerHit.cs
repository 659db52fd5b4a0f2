namespace Vantor.Engine;

/// <summary>Something under the pointer.</summary>
public struct PointerHit
{
    public SceneObject? SceneObject;

    /// <summary>The picker that found it.</summary>
    public PointerPicker? Picker;

    /// <summary>The distance from the camera, for objects in the world.</summary>
    public float Distance;

    /// <summary>Its index in the list of hits; 0 is the topmost.</summary>
    public int Index;

    /// <summary>Its index in the drawing order of its canvas.</summary>
    public int Depth;

    /// <summary>The value of the sorting layer and the order of its canvas.</summary>
    public int SortLayer, SortOrder;
    public Vector3 WorldPosition;
    public Vector2 ScreenPosition;
}
