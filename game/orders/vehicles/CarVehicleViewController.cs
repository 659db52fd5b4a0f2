/*
 * Draws a moving vehicle from the motion values it inherits: Pos, Direction, Speed and
 * Acceleration. A forced UpdatePosition places it through the base class and shows it stopped;
 * other calls ease the body and wheels towards their aim, then choose the mode, the dust and the
 * animators' flag. StopPath also ends in the stopped look. Wheel steering builds on the rotations
 * that WhenCreated records, so that has to run first.
 */
namespace Vantor.Game;

/// <summary>A vehicle whose body swings into bends, whose wheels steer and raise dust, and which shows whether it speeds up or brakes.</summary>
public class CarVehicleViewController : VehicleViewController
{
    /// <summary>
    /// The numbers are the mode indexes passed to _modeSwitcher, so its modes must keep this order.
    /// </summary>
    const int Stopped = 0, Driving = 1, Accelerating = 2, Braking = 3;

    [Stored, Description("the wheels that steer")] Transform[] wheels = [];
    [Stored] Particles[] wheelsParticles = [];
    [Stored, MayBeLeftOut, Description("its modes are stopped, driving, accelerating and braking")] ModeSwitcher _modeSwitcher;
    [Stored, Description("the acceleration above which it shows the mode for that")] float accelerateShow = 0.4f;
    [Stored, Description("the speed above which it raises dust")] float particleShow = 15;
    [Stored, Description("the braking above which it shows the mode for that")] float breakShow = 0;
    [Stored, Description("the part of the way that the body turns in each step")] float slowly = 0.05f;
    [Stored, Description("the same for the wheels")] float wheelSlowly = 0.05f;
    [Stored, Description("from 0, the body faces where it steers, to 1, where it moves")] float approxDirSpeed = -0.2f;
    [Stored, Description("how far the wheels turn into a bend")] float wheelKAcceleration = 20;
    [Stored, Description("the speed from which the animators get isFastFlag")] float fastSpeed = 50;
    [Stored] Animator[] animators = [];
    [Stored, Description("the name of the animators' flag that is set from fastSpeed on")] string isFastFlag = "";

    /// <summary>
    /// Filled from wheels by index, so wheels must keep its length and order after creation.
    /// </summary>
    Quaternion[] baseWheelAngles;
    bool isParticle;

    public int Mode
    {
        get => _modeSwitcher.Mode;
        set => _modeSwitcher.Show(value);
    }

    public override void UpdatePosition(bool force)
    {
        if (force)
        {
            base.UpdatePosition(true);
            ShowStopped();
            return;
        }
        Transform.Position = Pos;
        // The clamp makes the default of -0.2 count as 0, so the body then faces Direction alone.
        var forward = Vector3.Lerp(Direction, Speed, Math.Clamp(approxDirSpeed, 0, 1));
        // Each call covers a fixed part of the angle left: at 0.05, 40 degrees shrink by about 2,
        // then by about 1.9. The turning rate thus depends on how often this is called.
        Transform.Rotation = Quaternion.Lerp(Transform.Rotation, Maths.LookRotation(forward), slowly);
        var speed = Speed.Length();
        if (speed > 0.01f)
            SteerWheels();
        if (!isMove)
        {
            Mode = Stopped;
            return;
        }
        var gain = Vector3.Dot(Acceleration, Direction);
        // Braking is tested first. With the defaults, a gain of -0.1 gives Braking, 0.3 gives
        // Driving and 0.5 gives Accelerating.
        Mode = breakShow < -gain ? Braking : accelerateShow < gain ? Accelerating : Driving;
        RaiseDust(speed > particleShow);
        foreach (var animator in animators)
            animator.SetBool(isFastFlag, speed >= fastSpeed);
    }

    public override void StopPath(VehicleViewController vehicle, VehiclePath path)
    {
        base.StopPath(vehicle, path);
        if (vehicle == this)
            ShowStopped();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        baseWheelAngles = Array.ConvertAll(wheels, static wheel => wheel.Rotation);
    }

    void ShowStopped()
    {
        RaiseDust(false);
        Mode = Stopped;
    }

    void SteerWheels()
    {
        var rolling = (Speed + Direction) / 2;
        var pull = Acceleration * wheelKAcceleration;
        // Keeps the sum below longer than 0.1, since a vector near zero gives no direction to look
        // in. Lengths of 5 and 4.95 leave 0.05, so the wheels stay as they are.
        if (rolling.Length() - pull.Length() <= 0.1f)
            return;
        // In reverse the rolling direction is flipped, or the wheels would swing round to face
        // backwards.
        var aim = Maths.LookRotation((Vector3.Dot(rolling, Direction) < 0 ? -rolling : rolling) + pull);
        for (var i = 0; i < wheels.Length; i++)
            wheels[i].Rotation = Quaternion.Lerp(wheels[i].Rotation, aim * baseWheelAngles[i], wheelSlowly);
    }

    void RaiseDust(bool isOn)
    {
        // UpdatePosition calls this repeatedly, so the particles are started or stopped just when
        // the state changes.
        if (isOn == isParticle)
            return;
        isParticle = isOn;
        foreach (var dust in wheelsParticles)
            if (isOn)
                dust.Play();
            else
                dust.Stop();
    }
}
