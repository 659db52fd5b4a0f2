/*
 * Completes once one or all of the target queues match the wanted job and product flags. Begin
 * collects the queues, subscribes to their events and checks at once; each event checks again, and
 * End unsubscribes.
 */
namespace Vantor.SDK.Quests.Entities;

/// <summary>Waits until the targets are in some state of work.</summary>
public class TutorialConditionJobCheck : TutorialCondition
{
    [Description("whether a job runs")]
    public CheckType GotJob = CheckType.Yes;

    [Description("whether products wait")]
    public CheckType GotDrop = CheckType.Any;

    public bool OneIsEnough = true;

    List<ComponentJobQueueData> targetedJobs;

    protected override void Begin()
    {
        // Taken once, so End unsubscribes from the same queues even if Targets has changed since.
        targetedJobs = this.TargetQueues();
        foreach (var queue in targetedJobs)
        {
            if (GotJob != CheckType.Any)
            {
                queue.OnProduceBegin += JobBegun;
                queue.OnProduceFinish += JobFinished;
            }
            if (GotDrop != CheckType.Any)
                queue.OnDropUpdate += Check;
        }
        // The state may match already, and then no event need follow.
        Check(null);
    }

    protected override void End()
    {
        // Removing a handler that was never added does nothing, so the conditions of Begin are not
        // repeated.
        foreach (var queue in targetedJobs ?? [])
        {
            queue.OnProduceBegin -= JobBegun;
            queue.OnProduceFinish -= JobFinished;
            queue.OnDropUpdate -= Check;
        }
        targetedJobs = null;
    }

    void JobBegun(ComponentJobQueueData queue, EntityJob job, bool inQueue) => Check(queue);

    void JobFinished(ComponentJobQueueData queue, EntityJob job) => Check(queue);

    void Check(ComponentJobQueueData changed)
    {
        // With no queues, Exists is false and the stage waits, while TrueForAll is true and it
        // completes.
        if (targetedJobs != null && (OneIsEnough ? targetedJobs.Exists(Matches) : targetedJobs.TrueForAll(Matches)))
            Complete();
    }

    bool Matches(ComponentJobQueueData queue) =>
        (GotJob == CheckType.Any || queue.GotJob() == GotJob.ToBool()) && (GotDrop == CheckType.Any || queue.GotDrop() == GotDrop.ToBool());
}
