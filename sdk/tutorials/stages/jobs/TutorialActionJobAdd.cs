/*
 * Adds one product's job to the queues of the targets and, by default, finishes their jobs at
 * once, all with the sound forced off.
 */
namespace Vantor.SDK.Quests.Entities;

/// <summary>Gives the targets a job, silently and without its ingredients.</summary>
public class TutorialActionJobAdd : TutorialAction
{
    [Description("the product")]
    public ItemData Job;

    [Description("only targets without jobs and products get it")]
    public bool FreeOnly = true;

    [Description("all jobs of the targets are finished at once")]
    public bool InstantFinished = true;

    protected override void Begin()
    {
        SoundManager.ForceMute(true);
        try
        {
            if (Job != null)
                this.TargetQueues().ForEach(Add);
        }
        finally
        {
            // Stands in finally so that an exception while adding does not leave the game muted.
            SoundManager.ForceMute(false);
        }
        Complete();
    }

    protected override string Autoname() => ": " + (Job != null ? Job.ObjectName : "None");

    void Add(ComponentJobQueueData queue)
    {
        // Read from left to right: builders, and busy queues under FreeOnly, are passed over
        // without an error, and only a null from AddJob is logged.
        if (queue.Entity is not IEntityBuilder && !(FreeOnly && (queue.GotJob() || queue.GotDrop())) && queue.AddJob(Job) == null)
            EngineLog.Error($"Error adding job for object {queue.Entity.name} at {Owner}, {Root}. Full list: "
                + string.Join(", ", Targets.ConvertAll(static target => target.name)), this);
        // Also reached for queues that were passed over above, so their present jobs are finished
        // too.
        if (InstantFinished)
            queue.FinishJobs();
    }
}
