/*
 * Gives a stage a list of child stages, so that sequences can nest: to its owner it is one stage,
 * to its children it is the controller. Derived classes decide in TryContinue and StateChange how
 * the children advance, while this class holds the position, edits the list and answers for the
 * targets. Weakness and conditions are passed through to the owner; targets are too, unless the
 * list keeps private ones. Enabling refreshes the links to the children and starts the private
 * target lists afresh.
 */
namespace Vantor.SDK;

/// <summary>A list of stages that is itself a stage of another list.</summary>
public abstract class TutorialBranch<T> : TutorialAction, ITutorialStageController where T : TutorialStage
{
    [Script]
    public List<T> Stages = [];

    protected int stageIndex;

    [Stored, Description("whether the list has targets of its own instead of sharing those of its owner")]
    bool privateTargetStorage;

    /// <summary>
    /// Null while the owner's lists are in use; Targets and UITargets fall back on that.
    /// </summary>
    List<EntityBase> targets;
    List<SceneObject> uiTargets;

    public abstract event Action<ITutorialStageController> OnStartEvent;
    public abstract event Action<ITutorialStageController> OnStopEvent;

    public virtual TutorialStage currentStage
    {
        get => Stages.Get(stageIndex);
        // A stage that is not in the list gives -1, as null does.
        protected set => stageIndex = value == null ? -1 : Stages.IndexOf(value as T);
    }

    public bool IsWeak
    {
        get => Owner.IsWeak;
        set => Owner.IsWeak = value;
    }

    public List<Func<bool>> Conditions => Owner.Conditions;
    public override EngineObject TargetsKey => privateTargetStorage ? this : base.TargetsKey;
    public override List<EntityBase> Targets => targets ?? base.Targets;
    public override List<SceneObject> UITargets => uiTargets ?? base.UITargets;

    public bool PrivateTargetStorage
    {
        get => privateTargetStorage;
        set
        {
            // Setting the same value again keeps the targets collected so far. A real change
            // carries nothing over.
            if (privateTargetStorage == value)
                return;
            privateTargetStorage = value;
            RenewTargetLists();
        }
    }

    protected TutorialStage LastStage => Stages.Last();

    /// <summary>Creates a stage on the list's object. It is inserted at the position, or appended if that is outside the list.</summary>
    public virtual TutorialStage AddStage(Type type, int position)
    {
        var stage = (T)SceneObject.Add(type);
        stage.Owner = this;
        // With three stages, position 1 inserts before the second, while 3 or the default -1
        // appends.
        Stages.Insert(Stages.IsInRange(position) ? position : Stages.Count, stage);
        return stage;
    }

    public S AddStage<S>(int position = -1) where S : T => (S)AddStage(typeof(S), position);

    public void RemoveStage(T stage) => RemoveStage(Stages.IndexOf(stage));

    public void RemoveStage(int position)
    {
        if (!Stages.IsInRange(position))
            return;
        var stage = Stages[position];
        // Taken out first, so that the list does not hold a destroyed stage.
        Stages.RemoveAt(position);
        if (stage != null)
            stage.Destroy();
    }

    public List<ITutorialStage> GetStages() => [.. Stages];

    public override int GetCost() => StageLists.SumCosts(Stages);

    public override void ResetComplete()
    {
        base.ResetComplete();
        StageLists.ResetFrom(Stages, 0);
    }

    public void RefreshLinks() =>
        this.Link(Stages, position => EngineLog.Warning($"Removing NULL stage for {name} at position {position}", this));

    public abstract void StateChange(TutorialStage stage);
    public abstract void TryContinue();

    protected override void WhenEnabled()
    {
        RefreshLinks();
        RenewTargetLists();
    }

    void RenewTargetLists()
    {
        targets = privateTargetStorage ? [] : null;
        uiTargets = privateTargetStorage ? [] : null;
    }
}
