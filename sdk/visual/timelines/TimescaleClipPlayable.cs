/*
 * Sets the global time scale from the curve in each processed frame, so 2 seconds into an 8-second
 * clip reads it at 0.25, and returns it to 1 on pause.
 */
namespace Vantor.SDK;

/// <summary>Drives the game's time scale while its clip plays.</summary>
public class TimescaleClipPlayable : TrackBehaviour
{
    [Description("the time scale from 0 at the start of the clip to 1 at its end")]
    public Curve scaleCurve;

    public override void ProcessFrame(in TrackFrame info)
    {
        if (scaleCurve != null)
            FrameTime.Scale = scaleCurve.Evaluate(info.Time / info.Duration);
    }

    public override void OnPause(TimelineGraph graph) => FrameTime.Scale = 1;
}
