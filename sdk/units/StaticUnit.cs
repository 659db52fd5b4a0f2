/*
 * Answers each of these requests with false, without calling the base or evaluating the
 * destination it was given. MoveStart and MoveStep are not overridden, so a direct call to them
 * still reaches Unit.
 */
namespace Vantor.SDK;

/// <summary>A unit that refuses every walk.</summary>
public class StaticUnit : Unit
{
    public override bool Move(Func<Vector3?> getDestination) => false;
    public override bool MoveWithoutStops(Func<Vector3?> getDestination) => false;
    public override bool Move(Vector3 point) => false;
    public override bool Move(Vector3[] points) => false;
    public override bool Move(BezierPath path) => false;
    public override bool MoveAround(Vector3 center, Vector2 area, bool isLocal) => false;
    public override bool MoveAround(Area area) => false;
    public override bool MoveAround(UnitPath path, UnitPathPosition firstPoint = null) => false;
}
