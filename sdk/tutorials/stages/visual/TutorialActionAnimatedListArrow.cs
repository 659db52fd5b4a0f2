/*
 * Shows a frame on each interface target in turn while the tutorial goes on. Begin stops the
 * routine that runs, starts a new one in Animation mode and completes at once. The routine and its
 * root are static, so a stage in one root also ends the animation of another.
 */
namespace Vantor.SDK;

/// <summary>Moves a frame over the interface targets, round and round, until another such stage or the end of the root.</summary>
public class TutorialActionAnimatedListArrow : TutorialAction
{
    public enum Mode : byte
    {
        Animation = 0,
        Hide = 1,
    }

    /// <summary>There is one in the whole game.</summary>
    static Coroutine listRoutine;

    /// <summary>
    /// The root whose stop event holds StopRoutine; null while nothing runs.
    /// </summary>
    static ITutorialStageController routineRoot;

    public Mode ArrowMode;
    public Vector3 Side;
    public Vector4 Padding;
    public float ArrowRotation;

    [Description("how long the frame stays on each target")]
    public float seconds = 2;

    protected override void Begin()
    {
        FloatingGUI.Hide(Root);
        // Takes the old routine's root, not this stage's, since the handler must be removed from
        // there.
        StopRoutine(routineRoot);
        if (ArrowMode == Mode.Animation)
        {
            routineRoot = Root;
            Root.OnStopEvent += StopRoutine;
            listRoutine = Delay.Coroutine(GoRound());
        }
        Complete();
    }

    static void StopRoutine(ITutorialStageController root)
    {
        if (root == null)
            return;
        root.OnStopEvent -= StopRoutine;
        routineRoot = null;
        Delay.StopCoroutineNow(ref listRoutine);
    }

    IEnumerator GoRound()
    {
        while (true)
        {
            // Read anew each round, so changed targets are picked up.
            var targets = GetUITargets();
            // An empty list gives the loop below nothing to yield on, and without this pause the
            // routine would spin within one frame.
            if (targets.Count == 0)
                yield return Yield.Seconds(seconds);
            foreach (var target in targets)
                if (target != null)
                {
                    FloatingGUI.FrameShow(Root, target.Transform, Side, Padding, ArrowRotation);
                    yield return Yield.Seconds(seconds);
                }
        }
    }
}
