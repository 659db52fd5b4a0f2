/*
 * Begin settles the point to look at, turns each target view in the way that SetRotation chooses,
 * and completes at once.
 */
namespace Vantor.SDK;

/// <summary>Turns the views of the entity targets. Despite its name it waits for nothing.</summary>
public class TutorialConditionSetRotation : TutorialAction
{
    public enum RotationMode
    {
        AddRotation = 0,
        SetOrientation = 1,
        LookAt = 2,
    }

    public RotationMode SetRotation;

    /// <summary>
    /// The default value is the all-zero quaternion, which is no rotation and would spoil the
    /// view's own, so Begin skips it.
    /// </summary>
    [Description("the turn that is added, in the object's own frame")]
    public Quaternion addRotation;

    [Description("the new angles, in degrees")]
    public Vector3 setOrientation;

    [Description("the id of the entity to look at; without one they look at lookAtPosition")]
    public int lookAtObject;

    /// <summary>
    /// The point then takes the height of the view, so the view does not tilt: at height 2 it looks
    /// at a point at height 2.
    /// </summary>
    [Description("whether they turn about the vertical axis only")]
    public bool onlyY;

    public Vector3 lookAtPosition;

    protected override void Begin()
    {
        // An entity that is found wins over lookAtPosition; an id of 0 or less, or one without an
        // entity, falls back to it. The id has to fit in 16 bits.
        var point = lookAtObject > 0 && PlayerEntities.Current.GetEntityByID((ushort)lookAtObject) is { } entity ? entity.ViewObjectPosition : lookAtPosition;
        foreach (var view in this.TargetViews().ConvertAll(view => view.Transform))
            if (SetRotation == RotationMode.AddRotation && addRotation != default)
                view.Rotation *= addRotation;
            else if (SetRotation == RotationMode.SetOrientation)
                view.Euler = setOrientation;
            else if (SetRotation == RotationMode.LookAt)
                view.LookAt(onlyY ? point.SetY(view.Position.Y) : point);
        Complete();
    }
}
