/*
 * Sends each path one of two ways: a path with a timeline is played by the director, if there is
 * one, and any other path goes to the stepped driving of the base class. StartPath and
 * WarpZeroPoint make this choice and keep it in isTimelinePath, which turns CalcMoving and
 * UpdatePosition off while a timeline moves the object. When the timeline stops, OnTimelineStopped
 * raises VehicleController.Finished, and that event leads back to StopPath.
 */
namespace Vantor.Game;

/// <summary>A vehicle that plays a path's timeline where it has one, and drives like any other elsewhere.</summary>
public class TimelineVehicleViewController : VehicleViewController
{
    public enum MoveStates
    {
        Stopped = 0,
        Moving = 1,
        MovingFast = 2,
    }

    [Stored] TimelinePlayer director;
    [Stored, Description("its modes are stopped, moving and moving fast")] ModeSwitcher moveState;

    /// <summary>
    /// The path whose timeline still has to report its end. While it is null, a stop of the
    /// director does not count as an arrival.
    /// </summary>
    VehiclePath activePath;
    bool isTimelinePath;

    public MoveStates MoveState
    {
        get => moveState == null ? MoveStates.Stopped : (MoveStates)moveState.Mode;
        set
        {
            if (moveState != null)
                moveState.Mode = (int)value;
        }
    }

    public override void StartPath(VehicleViewController vehicle, VehiclePath path)
    {
        if (vehicle != this)
            return;
        // Cleared before Play changes the asset, so that a stop raised during the change cannot
        // finish the previous path.
        activePath = null;
        isTimelinePath = Plays(path);
        MoveState = MoveStates.Moving;
        if (!isTimelinePath)
        {
            base.StartPath(vehicle, path);
            return;
        }
        Play(path);
        (activePath, isMove) = (path, true);
        // Starts the timeline again if it is not playing by then, unless the vehicle has meanwhile
        // stopped or taken another path.
        Delay.Call(() =>
        {
            if (director != null && isMove && activePath == path && !director.IsPlaying)
                director.Play(TimelineWrap.None);
        });
    }

    public override void SpeedUpPath(VehicleViewController vehicle)
    {
        base.SpeedUpPath(vehicle);
        if (vehicle == this)
            MoveState = MoveStates.MovingFast;
    }

    public override void StopPath(VehicleViewController vehicle, VehiclePath path)
    {
        if (vehicle != this)
            return;
        MoveState = MoveStates.Stopped;
        if (Plays(path))
        {
            // The end of a path whose timeline is no longer loaded must not stop the one that is.
            if (director.Asset != path.TimelineAnimation)
                return;
            // Must come before Stop: the Stopped event would otherwise raise Finished for this
            // path and lead back into this method.
            activePath = null;
            director.Stop();
            director.Asset = null;
        }
        base.StopPath(vehicle, path);
    }

    public override void WarpZeroPoint(VehicleViewController vehicle, VehiclePath path)
    {
        if (vehicle != this)
            return;
        MoveState = MoveStates.Stopped;
        (activePath, isMove, isTimelinePath) = (null, false, Plays(path));
        if (!isTimelinePath)
        {
            base.WarpZeroPoint(vehicle, path);
            return;
        }
        Play(path);
        // Evaluating applies the pose at time 0 at once, and the pause holds the vehicle there
        // until StartPath.
        director.Evaluate();
        director.Pause();
    }

    public override void CalcMoving(bool isSimulate)
    {
        if (!isTimelinePath)
            base.CalcMoving(isSimulate);
    }

    public override void UpdatePosition(bool force)
    {
        if (!isTimelinePath)
            base.UpdatePosition(force);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (director != null)
            director.Asset = null;
        MoveState = MoveStates.Stopped;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (director != null)
            director.Stopped += OnTimelineStopped;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (director != null)
            director.Stopped -= OnTimelineStopped;
    }

    bool Plays(VehiclePath path) => path.IsTimeline && director != null;

    void Play(VehiclePath path)
    {
        director.Asset = path.TimelineAnimation;
        director.Time = 0;
        director.Play(TimelineWrap.None);
    }

    void OnTimelineStopped(TimelinePlayer player)
    {
        if (activePath != null)
            VehicleController.Finished(this, activePath);
    }
}
