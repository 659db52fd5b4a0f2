/*
 * Begins its lists in one go and then waits: a list that completes calls TryContinue, which ends
 * it and completes this stage once enough are done. End closes the remaining lists, and
 * stageEndCalled keeps a list from being ended twice in a run.
 */
namespace Vantor.SDK;

/// <summary>Runs several lists side by side.</summary>
public class TutorialParallel : TutorialBranch<TutorialPrefab>
{
    [Description("whether it completes with the first of its lists instead of with the last")]
    public bool AnyIsFine;

    /// <summary>The lists that were ended in this run; null between runs.</summary>
    HashSet<TutorialStage> stageEndCalled;

    public override event Action<ITutorialStageController> OnStartEvent;
    public override event Action<ITutorialStageController> OnStopEvent;

    public override TutorialStage currentStage
    {
        // Null lets TutorialStage.ContinueOwner pass on the completion of any list.
        get => null;
        protected set { }
    }

    public override void StateChange(TutorialStage stage) { }

    public override void TryContinue()
    {
        if (stageEndCalled is not { } ended)
            return;
        var completed = Stages.FindAll(list => list.IsComplete);
        foreach (var list in completed)
            if (ended.Add(list))
                list.StageEnd();
        if (AnyIsFine ? completed.Count > 0 : completed.Count == Stages.Count)
            Complete();
    }

    protected override void Begin()
    {
        var run = RunId;
        var ended = stageEndCalled = [];
        OnStartEvent?.Invoke(this);
        // Without lists nothing would call TryContinue, and the owner would keep waiting.
        if (Stages.Count == 0)
            Complete();
        // A list may complete while it begins and so end this run, hence the check in each round.
        for (var i = 0; i < Stages.Count && run == RunId && !IsComplete; i++)
            if (!ended.Contains(Stages[i]))
                Stages[i].StageBegin();
    }

    protected override void End()
    {
        this.ReleaseCamera();
        var ended = stageEndCalled ?? [];
        // Cleared first, so that a TryContinue caused by the ending lists returns at once.
        stageEndCalled = null;
        foreach (var list in Stages)
            if (ended.Add(list))
                list.StageEnd();
        OnStopEvent?.Invoke(this);
    }
}
