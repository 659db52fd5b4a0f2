namespace Vantor.Game;

/// <summary>Makes the targets walk to a point, or wander around it.</summary>
public class TutorialActionMove : TutorialActionWalk
{
    public Vector3 Target;

    [Description("the size of the area in which they wander; 0 0 for the point itself")]
    public Vector2 AreaSize;

    protected override bool EndsAtFirstStand => AreaSize != Vector2.Zero;

    protected override bool StartWalk(Unit unit)
    {
        ReactorOf(unit)?.TutorialMoveBegin();
        return EndsAtFirstStand ? unit.MoveAround(Target, AreaSize, true) : unit.Move(Target);
    }

    protected override void Arrived(Unit unit)
    {
        unit.Appearance?.TurnToward(Target);
        ReactorOf(unit)?.TutorialMoveEnd();
    }

    static TutorialActionMoveReactor ReactorOf(Unit unit) => unit.View != null ? unit.View.Entity as TutorialActionMoveReactor : null;
}
