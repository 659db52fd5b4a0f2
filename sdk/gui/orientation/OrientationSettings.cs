/*
 * Holds one change to one object, which OrientationModifier applies when the orientation calls for
 * it. The action type decides which of the value fields Apply reads; the others have no effect.
 * Nothing is remembered or undone, so the other orientation needs its own entry to reverse a
 * change.
 */
namespace Vantor.SDK;

/// <summary>One change that a layout makes for an orientation.</summary>
public class OrientationSettings
{
    public SceneObject Object;
    public OrientationModifierType actionType;

    /// <summary>
    /// Used by Move, which, like MovePivot, needs an object whose transform is a RectTransform; the
    /// cast throws for another kind.
    /// </summary>
    [Description("the anchored position")]
    public Vector2 moveTo;

    public Vector3 Scale;
    public Vector2 Pivot;

    [Description("in degrees")]
    public float zRotationAngle;

    public void Apply()
    {
        switch (actionType)
        {
            case OrientationModifierType.Off:
            case OrientationModifierType.On:
                Object.SetActive(actionType == OrientationModifierType.On);
                break;
            case OrientationModifierType.Move:
                ((RectTransform)Object.Transform).AnchoredPosition = moveTo;
                break;
            case OrientationModifierType.Resize:
                // Resize sets the scale and leaves the size of the rectangle as it is.
                Object.Transform.LocalScale = Scale;
                break;
            case OrientationModifierType.MovePivot:
                ((RectTransform)Object.Transform).Pivot = Pivot;
                break;
            case OrientationModifierType.Rotation:
                // The rotations about x and y are set to 0.
                Object.Transform.LocalEuler = new(0, 0, zRotationAngle);
                break;
            default:
                EngineLog.Error("Unknown action", Object);
                break;
        }
    }
}
