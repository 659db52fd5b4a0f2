/*
 * Shows a point through the camera's own glide or, with TransformCamera, moves the camera itself
 * frame by frame in MoveRig. Following is stopped first in both cases. Move waits for whichever
 * was chosen, and completes the stage only if WaitForAnimation is set and the same run is still
 * on.
 */
namespace Vantor.SDK;

/// <summary>Moves the camera to a fixed point.</summary>
public class TutorialActionCameraMoveAt : TutorialAction
{
    const float NearSquared = 0.25f;

    [Description("the point to show, or with TransformCamera the place of the camera itself")]
    public Vector3 CameraTransformPosition;

    [Description("seconds")]
    public float Duration;

    [Description("the position is that of the camera itself, not the point to show")] public bool TransformCamera;

    [Description("whether the next stage waits for the camera")]
    public bool WaitForAnimation;

    Coroutine moveRoutine;

    protected override void Begin()
    {
        var camera = GameCamera.Instance;
        camera.StopFollow();
        if (!TransformCamera)
            camera.Show(CameraTransformPosition, Duration);
        // This must be asked before the coroutine starts: its loop would end at once for a camera
        // that shows nothing, and that would pass for an arrival.
        if (!TransformCamera && !camera.IsShowing)
        {
            GiveUp("the camera refuses to move");
            return;
        }
        this.StartCoroutine(Move(camera), ref moveRoutine);
        if (!WaitForAnimation)
            Complete();
    }

    IEnumerator Move(GameCamera camera)
    {
        var run = RunId;
        if (TransformCamera)
            yield return MoveRig(camera);
        else
            while (camera.IsShowing && GameCamera.CurrentShowTargets.Count == 0)
                yield return null;
        if (WaitForAnimation && run == RunId)
            Complete();
    }

    IEnumerator MoveRig(GameCamera camera)
    {
        var start = GameCamera.Transform.Position;
        var progress = 0f;
        // The camera moves at least once, even if it is already near. The loop ends when the time
        // is up or less than half a unit remains (0.25 is 0.5 squared), and the last MoveTo covers
        // the rest.
        do
        {
            // A Duration of zero or less jumps to the end and avoids the division. With 2 seconds,
            // a frame of 0.1 adds 0.05.
            progress = Duration > 0 ? MathF.Min(progress + FrameTime.Delta / Duration, 1) : 1;
            camera.MoveTo(Vector3.Lerp(start, CameraTransformPosition, progress), false);
            yield return null;
        }
        while (progress < 1 && Vector3.DistanceSquared(GameCamera.Transform.Position, CameraTransformPosition) > NearSquared);
        yield return null;
        camera.MoveTo(CameraTransformPosition, true);
    }
}
