/*
 * Holds the tutorial for a time in a coroutine and can empty both target lists meanwhile. Begin
 * sets the targets aside in two fields, and End stops the coroutine and puts them back.
 */
namespace Vantor.SDK;

/// <summary>Waits for some time.</summary>
public class TutorialActionWait : TutorialAction
{
    [Description("0 waits for one frame")]
    public float Seconds = 1;

    [Description("whether there are no targets meanwhile, so that a held player can tap nothing")]
    public bool TemporaryRemoveTargets;

    List<EntityBase> targets;
    List<SceneObject> uiTargets;

    protected override void Begin()
    {
        if (TemporaryRemoveTargets)
        {
            (targets, uiTargets) = ([.. Targets], [.. UITargets]);
            Targets.Clear();
            UITargets.Clear();
            TargetsChanged();
        }
        StartCoroutine(Wait());
    }

    protected override void End()
    {
        StopAllCoroutines();
        // Null means that Begin set nothing aside.
        if (targets == null)
            return;
        // Targets that were added during the wait stay, in front of the restored ones.
        Targets.AddRange(targets);
        UITargets.AddRange(uiTargets);
        (targets, uiTargets) = (null, null);
        TargetsChanged();
    }

    protected override string Autoname() => Seconds > 0 ? $" for {Seconds} seconds" : " for update";

    IEnumerator Wait()
    {
        // Yielding null resumes on the next frame, which covers negative values too.
        yield return Seconds > 0 ? Yield.Seconds(Seconds) : null;
        Complete();
    }
}
