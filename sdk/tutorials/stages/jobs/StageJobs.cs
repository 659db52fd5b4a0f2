namespace Vantor.SDK;

/// <summary>What the stages about job queues share.</summary>
public static class StageJobs
{
    public static bool ToBool(this CheckType check) => check == CheckType.Yes;

    /// <summary>The job queues of the entity targets that have one.</summary>
    public static List<ComponentJobQueueData> TargetQueues(this TutorialStage stage)
    {
        var queues = new List<ComponentJobQueueData>();
        foreach (var entity in stage.Targets)
            if (QueueOf(entity) is { } queue)
                queues.Add(queue);
        return queues;
    }

    /// <summary>Null when the entity is gone or has no jobs.</summary>
    public static ComponentJobQueueData QueueOf(EntityBase entity) => StageTargets.Exists(entity) ? entity.GetData<ComponentJobQueueData>() : null;

    /// <summary>Finishes the jobs that the queue holds now. A house starts its next job by itself, which is left running.</summary>
    public static void FinishJobs(this ComponentJobQueueData queue)
    {
        for (var left = queue.GetJobs()?.Count ?? 0; left > 0 && queue.GotJob(); left--)
            queue.DoCurrentJob();
    }
}
