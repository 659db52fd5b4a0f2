namespace Vantor.SDK;

/// <summary>Runs its stages one after another. Stages that are added while it runs exist for that run only.</summary>
public class TutorialPrefab : TutorialBranch<TutorialStage>
{
    /// <summary>What a list does after its last stage.</summary>
    public enum StateRes
    {
        Continue = 0,

        /// <summary>The hook is asked again at once.</summary>
        Repeat = 1,

        /// <summary>The list waits for the next <see cref="TryContinue"/>.</summary>
        Stop = 2,
    }

    const int EmptyListCost = 2;

    bool paused;
    List<TutorialStage> sourceStages;

    public override event Action<ITutorialStageController> OnStartEvent;
    public override event Action<ITutorialStageController> OnStopEvent;

    /// <summary>Tells this list apart across tutorials and quests.</summary>
    protected string instanceName => Root is TutorialBase root ? $"{root.InstancePrefix}_{Autoname()}" : name;

    public override int GetCost() => (IsPlaying ? sourceStages : Stages).CountSafe() > 0 ? base.GetCost() : EmptyListCost;

    public override void TryContinue()
    {
        if (!IsPlaying)
            return;
        if (!paused)
        {
            if (currentStage != null)
            {
                if (!LeaveCurrentStage())
                    return;
                stageIndex++;
            }
            if (!PassEnd())
                return;
        }
        paused = false;
        while (Stages.IsInRange(stageIndex))
        {
            if (currentStage != null && !currentStage.IsComplete)
            {
                currentStage.StageBegin();
                return;
            }
            stageIndex++;
            if (!PassEnd())
                return;
        }
        Finish();
    }

    public override void StateChange(TutorialStage newStage)
    {
        if (currentStage != null && !LeaveCurrentStage())
            return;
        currentStage = newStage;
        StageLists.ResetFrom(Stages, stageIndex + 1);
        if (currentStage != null)
            currentStage.StageBegin();
        else
            Finish();
    }

    /// <summary>Whether a list without stages completes as soon as it begins.</summary>
    protected virtual bool ContinueOnEmpty() => true;

    /// <summary>The list begins. A derived list subscribes to the game here, and may add stages.</summary>
    protected virtual void OnBegin() { }

    protected virtual void OnEnd() { }

    /// <summary>The list has run past its last stage.</summary>
    protected virtual StateRes OnStageChangedLast() => StateRes.Continue;

    /// <summary>The list has ended that stage in order to go on or to jump.</summary>
    protected virtual void OnStageChanged(TutorialStage completeStage) { }

    /// <summary>Appends a stage that never completes by itself.</summary>
    protected void AddPause() => AddStage<TutorialActionPause>();

    protected override void Begin()
    {
        var run = RunId;
        sourceStages = [.. Stages];
        OnStartEvent?.Invoke(this);
        OnBegin();
        // An objective that is met already completes in OnBegin. Its stages must not start after its end.
        if (run != RunId || IsComplete)
            return;
        (paused, stageIndex) = (false, 0);
        if (Stages.Count == 0 && ContinueOnEmpty())
            TryContinue();
        else if (currentStage != null)
            currentStage.StageBegin();
    }

    protected override void End()
    {
        if (currentStage != null)
            currentStage.StageEnd();
        this.ReleaseCamera();
        OnEnd();
        OnStopEvent?.Invoke(this);
        currentStage = null;
        if (sourceStages == null)
            return;
        for (var i = Stages.Count - 1; i >= 0; i--)
            if (!sourceStages.Contains(Stages[i]))
                Destroy(Stages[i]);
        Stages.Clear();
        Stages.AddRange(sourceStages);
        sourceStages = null;
    }

    /// <summary>Returns false if the list itself was ended meanwhile.</summary>
    bool LeaveCurrentStage()
    {
        var (run, stage) = (RunId, currentStage);
        stage.StageEnd();
        OnStageChanged(stage);
        return run == RunId;
    }

    /// <summary>Asks the hook if the index is past the last stage. Returns whether the list goes on.</summary>
    bool PassEnd()
    {
        if (stageIndex != Stages.Count)
            return true;
        var run = RunId;
        StateRes answer;
        do
            answer = OnStageChangedLast();
        while (answer == StateRes.Repeat);
        paused = answer == StateRes.Stop;
        return !paused && run == RunId;
    }

    void Finish()
    {
        currentStage = null;
        Complete();
    }
}
