/*
 * Begin stops the camera's following, blends the view in a coroutine if asked to, and then lets
 * Play set up the player, fill its cast and start it. Whether the cutscene stops by itself, the
 * stage ends while waiting, or the component is disabled, Finish does the clearing up. It can be
 * called repeatedly, because realTarget is set only from Play until the next Finish.
 */
namespace Vantor.SDK;

/// <summary>Plays a cutscene in which the real targets take the places of its placeholders.</summary>
public class TutorialActionPlayCutscene : TutorialAction
{
    public TimelinePlayer Target;

    [Description("seconds in which the view first blends into the cutscene's own camera")]
    public float CameraSyncDuration;

    [Description("whether the next stage waits; otherwise the cutscene plays on beside the following stages")]
    public bool WaitForComplete = true;

    [Description("whether Target is a template, of which a copy is played; only then can the cutscene be played twice")]
    public bool isAsset;

    [Description("where the copy stands")]
    public Vector3 cutsceneOffset;

    [Description("whether that place counts from the first entity target, which the player may have moved")]
    public bool fromTarget;

    [Description("for each target, entities first, the path of the placeholder in the cutscene whose place it takes")]
    public string[] EndTargetPositions = [];

    [Description("the sorting order of the targets during the cutscene")]
    public int sortingLayer;

    TimelinePlayer realTarget;
    Coroutine syncRoutine;
    CutsceneCast cast;

    /// <summary>
    /// Without an entity target the offset is itself the place, even if fromTarget is set.
    /// </summary>
    Vector3 Place => fromTarget && GetTarget<EntityBase>() is { } entity ? entity.Position + cutsceneOffset : cutsceneOffset;

    protected override void Begin()
    {
        if (Target == null || Target.Asset == null)
        {
            GiveUp("it has no cutscene");
            return;
        }
        GameCamera.Instance.StopFollow();
        if (CameraSyncDuration > 0)
        {
            if (Target.SceneObject.GetBelow<Camera>(true) is { } camera)
            {
                // The camera is read from the template, but the copy will stand elsewhere, so the
                // goal moves by the same distance: a template at x 10 and a copy at x 25 give a
                // shift of 15.
                var shift = isAsset ? Place - Target.Transform.Position : Vector3.Zero;
                this.StartCoroutine(BlendInto(GameCamera.CameraState.FromCamera(camera, 1, shift)), ref syncRoutine);
                return;
            }
            EngineLog.Error("No custom camera found", this);
        }
        Play();
    }

    /// <summary>
    /// The blend is stopped in either case. A cutscene that nobody waits for must outlive its
    /// stage, so it is left to its Stopped event.
    /// </summary>
    protected override void End()
    {
        this.StopCoroutine(ref syncRoutine);
        if (WaitForComplete)
            Finish();
    }

    protected override void WhenDisabled() => Finish();

    IEnumerator BlendInto(GameCamera.CameraState goal)
    {
        GameCamera.CameraState[] states = [GameCamera.CameraState.Current, goal];
        for (var progress = 0f; progress < 1;)
        {
            progress = MathF.Min(1, progress + FrameTime.Delta / CameraSyncDuration);
            states[1].Weight = Easing.easeInOutSine(0, 1, progress);
            GameCamera.Instance.SyncCamera(states, true);
            yield return null;
        }
        Play();
    }

    void Play()
    {
        // A cutscene from an earlier run may still be playing beside other stages. Its cast has to
        // be dismissed before the fields are overwritten, or its targets would never be given
        // back.
        Finish();
        // The copy starts inactive, so that the targets are in their places before it is shown.
        realTarget = isAsset ? Target.SceneObject.Clone(null, position: Place, active: false).Get<TimelinePlayer>() : Target;
        cast = new CutsceneCast(realTarget, [.. Targets, .. UITargets], EndTargetPositions, sortingLayer);
        realTarget.Stopped += Stopped;
        realTarget.Play();
        realTarget.SceneObject.SetActive(true);
        if (!WaitForComplete)
            Complete();
    }

    void Stopped(TimelinePlayer player)
    {
        Finish();
        // A stage that did not wait has already completed in Play and must not do so again.
        if (IsPlaying)
            Complete();
    }

    void Finish()
    {
        // This asks whether a player was set at all, not whether it still exists. A destroyed one
        // must get past this line, so that the cast is still dismissed; the later null check then
        // leaves out the steps that need a living object.
        if (realTarget is var player && ReferenceEquals(player, null))
            return;
        // The field is cleared and the handler removed before Stop, so that a Stopped event raised
        // by it cannot lead back here.
        realTarget = null;
        player.Stopped -= Stopped;
        player.Stop();
        cast.Dismiss();
        if (player == null)
            return;
        player.SceneObject.SetActive(false);
        if (isAsset)
            Destroy(player.SceneObject);
    }
}
