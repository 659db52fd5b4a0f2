/*
 * Begin has ChooseMove pick the move as a delegate and hands it to the coroutine Move, which zooms
 * and starts it at the right moment. Arrival is announced by a static event whose handler sets
 * doContinue, and a deadline ends the wait if it stays silent. Without WaitForAnimation the stage
 * completes at once and the coroutine runs on beside later stages. The run number taken at its
 * start keeps it from completing a newer run.
 */
namespace Vantor.SDK;

/// <summary>Moves the camera to the targets. It zooms out before the move, and in after it.</summary>
public class TutorialActionCameraMove : TutorialAction
{
    const float UnnoticedZoom = 0.05f, ZoomOutSeconds = 0.5f, ZoomInSeconds = 1;

    public GameCamera.ZoomLevel Zoom = GameCamera.ZoomLevel.Normal;

    [Description("added to the point that the camera looks at")]
    public Vector3 offset;

    [Description("whether the camera keeps following the targets")]
    public bool Follow;

    [Description("whether it looks at the middle of all entity targets instead of the first")]
    public bool ShowAll;

    [Description("whether the next stage waits for the camera")]
    public bool WaitForAnimation;

    bool doContinue;

    protected override void Begin()
    {
        // A stage that did not wait may still have its last coroutine running, and two of them
        // would compete for the camera.
        StopAllCoroutines();
        // The targets are read now: later stages may have changed them by the time the camera has zoomed out.
        StartCoroutine(Move(GameCamera.Instance, GameCamera.Instance.zoom, ChooseMove(GameCamera.Instance)));
        if (!WaitForAnimation)
            Complete();
    }

    IEnumerator Move(GameCamera camera, float zoomBefore, Action startMove)
    {
        var run = RunId;
        var zoomAfter = camera.GetZoomValue(Zoom);
        // A difference below 0.05 is applied at once and costs no waiting time, before or after
        // the move.
        var isInstant = MathF.Abs(zoomAfter - zoomBefore) < UnnoticedZoom;
        if (zoomBefore < zoomAfter)
        {
            camera.Zoom(Zoom, isInstant);
            if (!isInstant)
                yield return Yield.Seconds(ZoomOutSeconds);
        }

        startMove();
        // The flag may still be true from an earlier run, which would end the wait below before it
        // began.
        doContinue = false;
        GameCamera.OnCameraReach += Arrived;
        var deadline = FrameTime.ExactRealNow + camera.ShowDurationDefault;
        // A long glide takes more than the default time, and a cutscene that began meanwhile would stop it halfway.
        while (!doContinue && (FrameTime.ExactRealNow < deadline || (camera.IsShowing && GameCamera.CurrentShowTargets.Count == 0)))
            yield return null;
        GameCamera.OnCameraReach -= Arrived;

        if (zoomBefore >= zoomAfter)
        {
            camera.Zoom(Zoom, isInstant);
            if (!isInstant)
                yield return Yield.Seconds(ZoomInSeconds);
        }
        if (WaitForAnimation && run == RunId)
            Complete();
    }

    /// <summary>
    /// Returns the move without starting it. Entities take precedence; without them the first UI
    /// target counts, and if that is missing or has a RectTransform the move does nothing.
    /// </summary>
    Action ChooseMove(GameCamera camera)
    {
        var entities = GetTargets<EntityBase>().ToList();
        if (entities.Count == 0)
        {
            if (GetUITargets() is not [{ Transform: not RectTransform and var target }, ..])
                return () => { };
            return Follow ? () => camera.Follow(target) : () => camera.Show(target);
        }
        if (Follow)
        {
            var views = this.TargetViews().ConvertAll(view => view.Transform);
            return views is [var only] ? () => camera.Follow(only) : () => camera.Follow(views);
        }
        // One sum serves both cases: entities at x 2 and 6 give 4 with ShowAll and 2 without. The
        // list is not empty here, so count is at least 1 and the division holds.
        var count = ShowAll ? entities.Count : 1;
        var sum = Vector3.Zero;
        foreach (var entity in entities[..count])
            sum += entity.ViewObjectWorldPosition + offset + GameCamera.PointHeightOffset(StageTargets.HeightOf(entity) / 2);
        return () => camera.Show(sum / count);
    }

    void Arrived() => doContinue = true;
}
