using nkast.Aether.Physics2D.Dynamics;
using nkast.Aether.Physics2D.Dynamics.Joints;
using SolverVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Vantor.Engine;

/// <summary>Pins the <see cref="Body2D"/> of its object to a point around which it can turn. A body may have several. Fields may change at any time.</summary>
[Needs(typeof(Body2D))]
public sealed class Hinge2D : SceneComponent
{
    [Description("the other body; without one the hinge holds its anchor where it is")]
    public Body2D? Connected;

    [Description("the pivot in this object's local space")]
    public Vector2 Anchor;

    [Description("the pivot in the other body's local space")]
    public Vector2 ConnectedAnchor;

    public bool UseMotor;

    [Description("degrees a second, counter-clockwise")]
    public float MotorSpeed;

    [Description("the greatest torque of the motor")]
    public float MotorTorque = 10000;

    Body2D body = null!;
    RevoluteJoint? joint;
    (Body? Other, Vector2 Anchor, Vector2 ConnectedAnchor, int Placements) builtWith;

    protected override void WhenEnabled()
    {
        body = SceneObject.Get<Body2D>()!;
        World2D.Hinges.Add(this);
    }

    protected override void WhenDisabled()
    {
        World2D.Hinges.Remove(this);
        RemoveJoint();
    }

    /// <summary>Drops the joint if it is attached to a body that leaves the world.</summary>
    internal void Release(Body leaving)
    {
        if (joint is not null && (joint.BodyA == leaving || joint.BodyB == leaving))
            RemoveJoint();
    }

    internal void BeforeStep()
    {
        var other = Connected == null ? World2D.Ground : Connected.Simulated;
        var wanted = (other, Anchor, ConnectedAnchor, body.Placements);
        if (wanted != builtWith)
            RemoveJoint();
        if (other is null || body.Simulated is not { } own)
            return;
        if (joint is null)
        {
            builtWith = wanted;
            var anchor = Scaled(Anchor, body);
            joint = new(other, own, Connected == null ? own.GetWorldPoint(anchor) : Scaled(ConnectedAnchor, Connected), anchor);
            World2D.World.Add(joint);
            World2D.WakeAll();
        }
        // The motor's setters wake the bodies, so a hinge without a motor leaves them alone.
        if (!UseMotor && !joint.MotorEnabled)
            return;
        (joint.MotorEnabled, joint.MotorSpeed, joint.MaxMotorTorque) = (UseMotor, float.DegreesToRadians(MotorSpeed), MotorTorque);
    }

    static SolverVector Scaled(Vector2 point, Body2D body)
    {
        var scale = body.Transform.WorldScale;
        return new(point.X * scale.X, point.Y * scale.Y);
    }

    void RemoveJoint()
    {
        if (joint is null)
            return;
        World2D.World.Remove(joint);
        joint = null;
        World2D.WakeAll();
    }
}
