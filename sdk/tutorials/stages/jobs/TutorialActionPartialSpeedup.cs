namespace Vantor.SDK.Quests.Entities;

/// <summary>Shortens the running job of each target. The jobs that wait behind it keep their times.</summary>
public class TutorialActionPartialSpeedup : TutorialAction
{
    [Description("the most seconds that remain")]
    public int timeLeft = 90;

    protected override void Begin()
    {
        foreach (var queue in this.TargetQueues())
            if (queue.GetCurrentJob() is { } job && job.Timer > timeLeft)
                job.endingTime += timeLeft - job.Timer;
        Complete();
    }
}
