namespace Vantor.SDK;

/// <summary>
/// Counts the steps of one achievement. After its preparatory actions it runs two lists side by side, again and again: the success list adds
/// steps when it completes, and the failure list resets them.
/// </summary>
public class AchievementObserver : SceneComponent, ITutorialStageController
{
    [Stored, Description("stages that run before the conditions are watched")] AchievementLinear preparatoryActions;
    [Stored, Description("the stages that complete on a success")] AchievementLinear successConditions;
    [Stored, Description("the stages that complete on a failure")] AchievementLinear failureConditions;
    [Stored, Description("the stage that runs the success and the failure list")] TutorialParallel conditionsParallel;
    [Stored, Description("the preparatory actions and the parallel stage")] List<TutorialStage> stages = [];

    bool isStartingCycle;

    public event Action<ITutorialStageController> OnStartEvent, OnStopEvent;

    public Achievement Owner { get; private set; }
    public bool IsStarted { get; private set; }
    public bool IsWeak { get; set; }
    public TutorialStage currentStage { get; private set; }
    public ITutorialStageController Root => this;
    public EngineObject TargetsKey => this;
    public List<EntityBase> Targets { get; } = [];
    public List<SceneObject> UITargets { get; } = [];
    public List<Func<bool>> Conditions { get; } = [];

    public List<ITutorialStage> GetStages() => [.. stages];
    public int GetCost() => StageLists.SumCosts(stages);
    public void StateChange(TutorialStage stage) { }

    public void RefreshLinks()
    {
        preparatoryActions.IsContinueOnEmpty = true;
        conditionsParallel.Stages = [successConditions, failureConditions];
        this.Link(stages);
    }

    public void Begin(Achievement owner)
    {
        if (IsStarted)
            return;
        Owner = owner ?? Owner;
        if (Owner == null)
        {
            EngineLog.Error("AchievementObserver: Owner not set.", this);
            return;
        }
        if (stages.Count == 0)
        {
            OnStopEvent?.Invoke(this);
            return;
        }

        (IsStarted, IsWeak) = (true, false);
        Targets.Clear();
        UITargets.Clear();
        Run(preparatoryActions);
        OnStartEvent?.Invoke(this);
    }

    public void End()
    {
        if (!IsStarted)
            return;
        if (currentStage != null && currentStage.IsPlaying)
            currentStage.StageEnd();
        (IsStarted, IsWeak, currentStage) = (false, false, null);
        OnStopEvent?.Invoke(this);
    }

    public void TryContinue()
    {
        if (currentStage == null || !currentStage.IsComplete)
            return;
        var isCycle = currentStage == conditionsParallel;
        if (isCycle && isStartingCycle)
        {
            EngineLog.Error($"The conditions of {Owner.Data} complete as soon as they begin, and would count without end.", this);
            End();
            return;
        }

        // Ending the parallel stage marks both lists as complete.
        var (succeeded, failed) = (isCycle && successConditions.IsComplete, isCycle && failureConditions.IsComplete);
        currentStage.StageEnd();
        if (succeeded)
            UpdateSteps();
        else if (failed)
            Owner.Discard();
        if (!IsStarted)
            return;
        isStartingCycle = true;
        Run(conditionsParallel);
        isStartingCycle = false;
    }

    protected override void WhenEnabled() => RefreshLinks();

    protected override void WhenDisabled() => End();

    void Run(TutorialStage stage)
    {
        currentStage = stage;
        stage.ResetComplete();
        stage.StageBegin();
    }

    void UpdateSteps()
    {
        var counters = successConditions.Stages.FindAll(static stage => stage is AchievementCondition);
        if (counters.Count == 0)
            Owner.Steps++;
        foreach (AchievementCondition counter in counters)
            Owner.Steps = counter.Steps + (counter.IsIncremental ? Owner.Steps : 0);
    }
}
