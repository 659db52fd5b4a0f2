using nkast.Aether.Physics2D.Dynamics;
using SolverVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Vantor.Engine;

/// <summary>
/// A rigid body in the x-y plane, made of the shapes on and below its object. Angles are degrees, counter-clockwise.
/// Moving its transform, or a parent's, moves the body without giving it speed.
/// </summary>
public sealed class Body2D : SceneComponent
{
    [Description("a dynamic body is moved by gravity, hinges and other bodies; a static one only by code")]
    [Stored] bool dynamic = true;

    public float Mass = 1;

    [Description("what is added to the velocity in a second")]
    public Vector2 Gravity = new(0, -9.81f);

    [Description("how quickly the air slows its movement")]
    public float Drag;

    [Description("how quickly the air slows its rotation")]
    public float AngularDrag = 0.05f;

    Body? simulated;
    uint stampSeen;
    float? wantedRotation;
    bool massIsKnown, movedInLastStep, isShownBetweenSteps;
    Vector3 previousPosition, steppedPosition;
    Quaternion previousRotation, steppedRotation;

    /// <summary>Making a body static stops it.</summary>
    public bool IsDynamic
    {
        get => dynamic;
        set
        {
            if (dynamic == value)
                return;
            dynamic = value;
            if (simulated is null)
                return;
            simulated.BodyType = value ? BodyType.Dynamic : BodyType.Static;
            ShapesChanged();
        }
    }

    /// <summary>Units a second. It is zero for a static or inactive body.</summary>
    public Vector2 Velocity
    {
        get => simulated is null ? default : new(simulated.LinearVelocity.X, simulated.LinearVelocity.Y);
        set => simulated?.LinearVelocity = new(value.X, value.Y);
    }

    /// <summary>Degrees a second. It is zero for a static or inactive body.</summary>
    public float AngularVelocity
    {
        get => simulated is null ? 0 : float.RadiansToDegrees(simulated.AngularVelocity);
        set => simulated?.AngularVelocity = float.DegreesToRadians(value);
    }

    /// <summary>The angle in the world. It counts whole turns, so it does not jump at 360.</summary>
    public float Rotation
    {
        get
        {
            ReadTransform();
            return float.RadiansToDegrees(simulated?.Rotation ?? AngleOfTransform);
        }
    }

    /// <summary>True for a static body, and for a dynamic one that has come to rest.</summary>
    public bool IsResting => !dynamic || simulated is not { Awake: true };

    internal Body? Simulated => simulated;

    /// <summary>Increases whenever code moves the body.</summary>
    internal int Placements { get; private set; }

    /// <summary>Takes world points into the body's own frame, which has no scale.</summary>
    internal Matrix4x4 WorldToBody => Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateRotationZ(-AngleOfTransform);

    float AngleOfTransform => MathF.Atan2(Transform.Right.Y, Transform.Right.X);

    /// <summary>Turns the body to this angle in the next step.</summary>
    public void MoveRotation(float degrees) => wantedRotation = degrees;

    /// <summary>Pushes the body's centre of mass during the next step.</summary>
    public void AddForce(Vector2 force)
    {
        if (dynamic)
            simulated?.ApplyForce(new SolverVector(force.X, force.Y));
    }

    /// <summary>Strikes the body at a point of the world. A static body does not move.</summary>
    public void AddImpulse(Vector2 impulse, Vector2 at)
    {
        if (simulated is null)
            return;
        ReadTransform();
        UpdateMass();
        simulated.ApplyLinearImpulse(new(impulse.X, impulse.Y), new SolverVector(at.X, at.Y));
    }

    protected override void WhenEnabled()
    {
        var position = Transform.Position;
        simulated = World2D.World.CreateBody(new(position.X, position.Y), AngleOfTransform, dynamic ? BodyType.Dynamic : BodyType.Static);
        stampSeen = Transform.WorldStamp;
        massIsKnown = movedInLastStep = false;
        World2D.Bodies.Add(this);
    }

    protected override void WhenDisabled()
    {
        if (simulated is null)
            return;
        ShowLastStep();
        foreach (var hinge in World2D.Hinges)
            hinge.Release(simulated);
        foreach (var shape in World2D.Shapes)
            shape.Release(simulated);
        World2D.World.Remove(simulated);
        simulated = null;
        wantedRotation = null;
        World2D.Remove(this);
    }

    internal void ShapesChanged()
    {
        massIsKnown = false;
        World2D.WakeAll();
    }

    internal void BeforeStep()
    {
        ReadTransform();
        (previousPosition, previousRotation) = (Transform.LocalPosition, Transform.LocalRotation);
        movedInLastStep = false;
        if (wantedRotation is not { } degrees)
            return;
        wantedRotation = null;
        simulated!.Rotation = float.DegreesToRadians(degrees);
        World2D.WakeAll();
        WriteTransform();
    }

    internal void ApplyForces(bool wake)
    {
        if (!dynamic)
            return;
        UpdateMass();
        (simulated!.LinearDamping, simulated.AngularDamping) = (Drag, AngularDrag);
        if (wake)
            simulated.Awake = true;
        if (simulated.Awake)
            AddForce(Gravity * Mass);
    }

    internal void AfterStep()
    {
        if (!IsResting)
            WriteTransform();
    }

    internal void ShowBetweenSteps(float fraction)
    {
        if (!movedInLastStep || stampSeen != Transform.WorldStamp)
            return;
        isShownBetweenSteps = true;
        Place(Vector3.Lerp(previousPosition, steppedPosition, fraction), Quaternion.Slerp(previousRotation, steppedRotation, fraction));
    }

    internal void ShowLastStep()
    {
        if (!isShownBetweenSteps)
            return;
        isShownBetweenSteps = false;
        Place(steppedPosition, steppedRotation);
    }

    void Place(Vector3 localPosition, Quaternion localRotation)
    {
        bool wasCurrent = stampSeen == Transform.WorldStamp;
        (Transform.LocalPosition, Transform.LocalRotation) = (localPosition, localRotation);
        if (wasCurrent)
            stampSeen = Transform.WorldStamp;
    }

    void ReadTransform()
    {
        if (simulated is null || stampSeen == Transform.WorldStamp)
            return;
        stampSeen = Transform.WorldStamp;
        var position = Transform.Position;
        float angle = simulated.Rotation + MathF.IEEERemainder(AngleOfTransform - simulated.Rotation, MathF.Tau);
        simulated.SetTransform(new SolverVector(position.X, position.Y), angle);
        movedInLastStep = false;
        Placements++;
        World2D.WakeAll();
    }

    void WriteTransform()
    {
        // A window that opens or closes may have no size, and then no local position matches the world's.
        if (Transform.WorldScale.X == 0)
            return;
        if (dynamic)
            Transform.Position = new(simulated!.Position.X, simulated.Position.Y, Transform.Position.Z);
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, simulated!.Rotation);
        stampSeen = Transform.WorldStamp;
        (steppedPosition, steppedRotation) = (Transform.LocalPosition, Transform.LocalRotation);
        movedInLastStep = true;
    }

    void UpdateMass()
    {
        if (massIsKnown || !dynamic)
            return;
        massIsKnown = true;
        float area = 0;
        foreach (var fixture in simulated!.FixtureList)
            area += fixture.Shape.MassData.Area;
        foreach (var fixture in simulated.FixtureList)
            fixture.Shape.Density = Mass / area;
        simulated.ResetMassData();
        // A body without a solid shape can still be pushed and turned.
        if (area == 0)
            (simulated.Mass, simulated.Inertia) = (Mass, Mass);
    }
}
