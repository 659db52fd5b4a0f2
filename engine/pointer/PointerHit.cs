namespace Vantor.Engine;

/// <summary>Something under the pointer.</summary>
public struct PointerHit
{
    public SceneObject? SceneObject;

    /// <summary>Who found it.</summary>
    public PointerPicker? Picker;

    /// <summary>The way from the camera, for objects of the world.</summary>
    public float Distance;

    /// <summary>Its number in the list, 0 for the foremost.</summary>
    public int Index;

    /// <summary>Its number in its canvas's order of drawing.</summary>
    public int Depth;

    /// <summary>The value of the sorting layer and the order of its canvas.</summary>
    public int SortLayer, SortOrder;
    public Vector3 WorldPosition;
    public Vector2 ScreenPosition;
}
