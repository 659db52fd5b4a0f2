/*
 * Adds changing speed, steering and dust to the movement of SplineTransport. Send notes whether
 * the path starts from standing, ends in a stop or is driven backwards. OnMove then measures the
 * turn in each driven frame and from it sets speed, dust, wheels, animation and finally the mover.
 * The field currentSpeed holds the speed itself, and relativeSpeed holds it as a share of
 * baseSpeed.
 */
namespace Vantor.Game;

/// <summary>A vehicle on smooth paths that speeds up, brakes before stops and in bends, steers its front wheels and raises dust.</summary>
public class TruckViewController : SplineTransport, IDrivenVehicle
{
    const float MostYawStep = 90, MostWheelAngle = 30, NoticedWheelAngle = 0.1f, DustAtBaseSpeed = 25;

    static readonly int moveHash = Maths.Hash("Move"), speedHash = Maths.Hash("Speed");

    [Stored] float minSpeed = 0.5f;
    [Stored, Description("the change of speed in a second")] float accelerationSpeed = 5, decelerationSpeed = 5;
    [Stored, Description("it brakes in bends that turn it by more degrees a second")] float decelerationAngle = 30;
    [Stored, Description("the degrees a second by which the wheels steer")] float wheelRotationSpeed = 90;
    [Stored, Description("the angle of the wheels for each degree a second of a bend")] float wheelRotationFactor = 0.5f;
    [Stored, Description("gets the parameters Move and Speed")] Animator animator;
    [Stored] Transform[] frontWheels = [];
    [Stored] Particles[] wheelParticles = [];
    [Stored, Description("the paths that it drives backwards")] Transform[] reversedPaths = [];

    bool isReversed, breakNeeded;
    float prevTargetRotation, currentSpeed, relativeSpeed, wheelRotationAngle;

    public event Action OnMoved;

    Vector3 IDrivenVehicle.Pos => splineMove.Transform.Position;
    Vector3 IDrivenVehicle.Direction => splineMove.Transform.Forward * (isReversed ? -1 : 1);
    bool IDrivenVehicle.IsMove => IsMoving;

    public override void Send(Transform path, PathSettings settings, MovementType movementType)
    {
        base.Send(path, settings, movementType);
        // Without this flag currentSpeed carries over, so the vehicle rolls through the joint of
        // two paths.
        if (movementType.HasFlag(MovementType.Acceleration))
            currentSpeed = 0;
        breakNeeded = movementType.HasFlag(MovementType.Breaking);
        isReversed = Array.IndexOf(reversedPaths, path) >= 0;
        EmmitParticles(currentSpeed / baseSpeed);
    }

    public override void PutInPark()
    {
        base.PutInPark();
        isReversed = false;
        // Stops dust and animation when parking interrupts a route, and tells the listeners of
        // OnMoved about the jump.
        OnRouteEnd();
    }

    public override void OnRouteStart()
    {
        foreach (var dust in wheelParticles)
        {
            dust.SceneObject.SetActive(true);
            dust.Play();
        }
        relativeSpeed = currentSpeed / baseSpeed;
        animator.SetBool(moveHash, true);
    }

    public override void OnRouteEnd()
    {
        foreach (var dust in wheelParticles)
            dust.Stop();
        animator.SetBool(moveHash, false);
        animator.SetFloat(speedHash, 1);
        OnMoved?.Invoke();
    }

    /// <param name="angularSpeed">The degrees a second by which it turns.</param>
    public void ChangeSpeed(float angularSpeed)
    {
        // Braking takes the square of the speed divided by twice the deceleration: at speed 2 and
        // deceleration 5 it begins 0.4 before the end. On other paths a bend of 40 degrees a
        // second brakes at relative speed 1, as 40 is above 30, but not at 0.7, which gives 28.
        var mustSlowDown = breakNeeded
            ? fullDistance - currentDistance < currentSpeed * currentSpeed / (2 * decelerationSpeed)
            : Math.Abs(angularSpeed) * relativeSpeed > decelerationAngle;
        if (currentSpeed > maxSpeed || (currentSpeed > minSpeed && mustSlowDown))
            currentSpeed -= decelerationSpeed * FrameTime.Delta;
        else if (currentSpeed < maxSpeed)
            currentSpeed += accelerationSpeed * FrameTime.Delta;
        else
            return;
        // A start from 0 with a first step of 0.1 is lifted to the minimum of 0.5 at once. Braking
        // does not reach zero either, which would leave the vehicle short of the path's end.
        currentSpeed = Math.Max(minSpeed, Math.Min(currentSpeed, maxSpeed));
        relativeSpeed = currentSpeed / baseSpeed;
    }

    public void EmmitParticles(float relativeSpeed)
    {
        foreach (var dust in wheelParticles)
            dust.EmissionRate = relativeSpeed * DustAtBaseSpeed;
    }

    public void RotateWheels(float angularSpeed)
    {
        var target = wheelRotationFactor * angularSpeed * (isReversed ? -1 : 1);
        var step = wheelRotationSpeed * FrameTime.Delta * (wheelRotationAngle < target ? 1 : -1);
        var angle = Math.Clamp(wheelRotationAngle + step, -MostWheelAngle, MostWheelAngle);
        if (Math.Abs(angle - wheelRotationAngle) < NoticedWheelAngle)
            return;
        wheelRotationAngle = angle;
        foreach (var wheel in frontWheels)
            wheel.LocalEuler = new(0, angle, 0);
    }

    protected override void OnMove()
    {
        var yaw = splineMove.Transform.Euler.Y;
        // IEEERemainder takes the short way round: from 359 to 1 degrees is 2, not -358. The clamp
        // limits a jump in yaw to 90 degrees a frame, and MoveRoutine calls this only with a frame
        // time above zero.
        var turn = Math.Clamp(MathF.IEEERemainder(yaw - prevTargetRotation, 360), -MostYawStep, MostYawStep) / FrameTime.Delta;
        prevTargetRotation = yaw;
        // Must come before the calls below, which use the speeds that it sets.
        ChangeSpeed(turn);
        EmmitParticles(relativeSpeed);
        RotateWheels(turn);
        animator.SetFloat(speedHash, Math.Clamp(relativeSpeed, 0.5f, 1));
        splineMove.ChangeSpeed(currentSpeed);
        OnMoved?.Invoke();
    }
}
