namespace Vantor.SDK;

/// <summary>Removes the targets that are in some state of work, and those that have no job queue.</summary>
public class TutorialActionJobDrop : TutorialAction
{
    [Description("Yes removes those that work, No those that do not")]
    public CheckType GotJob = CheckType.Yes;

    [Description("Yes removes those that hold products, No those that hold none")]
    public CheckType GotDrop = CheckType.Any;

    protected override void Begin()
    {
        Targets.RemoveAll(target => StageJobs.QueueOf(target) is not { } queue || Is(GotJob, queue.GotJob()) || Is(GotDrop, queue.GotDrop()));
        TargetsChanged();
        Complete();
    }

    static bool Is(CheckType check, bool flag) => check != CheckType.Any && flag == check.ToBool();
}
