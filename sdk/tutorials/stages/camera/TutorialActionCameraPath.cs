/*
 * Begin adds up the times of the points and starts Travel, which moves the camera along one spline
 * frame by frame and then completes the stage. End stops Travel if the stage ends before that.
 */
namespace Vantor.SDK;

/// <summary>Leads the camera along a smooth curve through some points.</summary>
public class TutorialActionCameraPath : TutorialAction
{
    public PathPoint[] path = [];
    public EaseType easing = EaseType.linear;

    protected override void Begin()
    {
        var seconds = 0f;
        foreach (var point in path)
            seconds += point.Time;
        // A curve needs two points, and Travel divides by the total time, so otherwise the camera
        // jumps straight to the last point.
        if (path.Length > 1 && seconds > 0)
        {
            StartCoroutine(Travel(Maths.SplineControls(path.Select(point => point.Position)), seconds));
            return;
        }
        if (path.Length > 0)
            GameCamera.Instance.ShowInstant(path[^1].Position);
        Complete();
    }

    protected override void End() => StopAllCoroutines();

    IEnumerator Travel(Vector3[] controls, float seconds)
    {
        var ease = Easing.Get(easing);
        // Progress covers the whole curve, so a point's Time lengthens the total and not its own
        // leg: times 1 and 3 give 4, and a Delta of 0.1 adds 0.025.
        for (var progress = 0f; progress < 1; progress += FrameTime.Delta / seconds)
        {
            GameCamera.Instance.ShowInstant(Maths.Spline(controls, ease(0, 1, progress)));
            yield return null;
        }
        Complete();
    }

    public class PathPoint
    {
        public Vector3 Position;

        [Description("seconds that it adds to the whole way")]
        public float Time = 1;
    }
}
