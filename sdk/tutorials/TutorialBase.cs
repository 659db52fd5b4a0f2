namespace Vantor.SDK;

/// <summary>The root of a tree of stages: runs its list from the first stage to the last.</summary>
public class TutorialBase : SceneComponent, ITutorialStageController, ITemplateLoaded
{
    /// <summary>The running roots, in the order in which they started.</summary>
    public static readonly List<TutorialBase> Active = [];

    [Script]
    public List<TutorialStage> Stages = [];

    protected bool isWeak, isPlaying;
    int stageIndex = -1;

    public TutorialBase()
    {
        OnStartEvent += AnnounceStart;
        OnStopEvent += AnnounceStop;
    }

    public static event Action<TutorialBase> OnGlobalStartEvent;
    public static event Action<TutorialBase> OnGlobalStopEvent;

    /// <summary>A root moves on, to the stage at that position.</summary>
    public static event Action<TutorialBase, int> OnGlobalContinueEvent;

    /// <summary>Raised for the first stage of a root only.</summary>
    public static event Action<TutorialBase, TutorialStage> OnGlobalStageBegin;

    public static event Action<TutorialBase, TutorialStage> OnGlobalStageEnd;

    public event Action<ITutorialStageController> OnStartEvent;
    public event Action<ITutorialStageController> OnStopEvent;

    public virtual bool IsWeak
    {
        get => isWeak;
        set => isWeak = value;
    }

    public TutorialStage Stage
    {
        get => Stages.Get(stageIndex);
        set => stageIndex = value == null ? -1 : Stages.IndexOf(value);
    }

    public TutorialStage currentStage => Stage;
    public ITutorialStageController Root => this;
    public EngineObject TargetsKey => this;
    public List<EntityBase> Targets { get; } = [];
    public List<SceneObject> UITargets { get; } = [];
    public List<Func<bool>> Conditions => field ??= [];

    /// <summary>The beginning of the instance names of its lists.</summary>
    internal virtual string InstancePrefix => ObjectName[..Math.Min(4, ObjectName.Length)];

    public virtual bool IsPlaying() => isPlaying;

    /// <summary>Starts with the first stage. An empty or running root raises its stop event instead, so that nobody waits for it.</summary>
    public void Begin()
    {
        if (Stages.Count == 0 || IsPlaying())
        {
            OnStopEvent?.Invoke(this);
            return;
        }
        (isWeak, isPlaying) = (false, true);
        Targets.Clear();
        OnBegin();
        if (!isPlaying)
            return;
        stageIndex = 0;
        if (Stage != null)
            OnGlobalStageBegin?.Invoke(this, Stage);
        BeginStageOrStop();
    }

    public void TryContinue()
    {
        if (Stage == null || !Stage.IsComplete || !Stage.IsPlaying || !MayContinue())
            return;
        EndStage();
        if (!isPlaying)
            return;
        stageIndex++;
        OnGlobalContinueEvent?.Invoke(this, stageIndex);
        BeginStageOrStop();
    }

    public void StateChange(TutorialStage newStage)
    {
        EndStage();
        Stage = newStage;
        StageLists.ResetFrom(Stages, stageIndex + 1);
        BeginStageOrStop();
    }

    public void Stop()
    {
        if (IsPlaying() && Halt())
            OnStop();
    }

    /// <summary>Stops without any stop event. A <see cref="Tutorial"/> still counts as playing afterwards.</summary>
    public void Break()
    {
        if (!IsPlaying())
            return;
        IsWeak = true;
        Halt();
    }

    /// <summary>Stops and destroys the root's object. What its stages hold is released, as at any stop.</summary>
    public void Destroy()
    {
        Stop();
        OnStopEvent = AnnounceStop;
        Destroy(SceneObject);
    }

    public void RefreshLinks() => this.Link(Stages);
    public List<ITutorialStage> GetStages() => [.. Stages];
    public int GetCost() => StageLists.SumCosts(Stages);
    public Transform GetNode() => Transform;

    /// <summary>Stages know their owners in templates too, and so from the first callback of a copy on.</summary>
    public virtual void TemplateLoaded() => RefreshLinks();

    protected virtual void OnBegin() => OnStartEvent?.Invoke(this);

    protected virtual void OnStop()
    {
        FloatingGUI.SetActive();
        FloatingGUI.Hide(this);
        FloatingGUI.ClearVisible(this);
        OnStopEvent?.Invoke(this);
    }

    protected override void WhenEnabled() => RefreshLinks();

    /// <summary>Its stages cannot go on, so it lets go of the camera, the input and saving.</summary>
    protected override void WhenDisabled() => Stop();

    /// <summary>Nothing goes on while another player's profile is shown, or while the profile or the scene is being left.</summary>
    bool MayContinue() =>
        SceneObject.ActiveInTree && Player.Current == Player.Active && (Player.Current == null || !Player.Current.IsUnloading);

    void BeginStageOrStop()
    {
        if (Stage != null)
            Stage.StageBegin();
        else
            Stop();
    }

    void EndStage()
    {
        if (Stage is var stage && (stage == null || !stage.IsPlaying))
            return;
        OnGlobalStageEnd?.Invoke(this, stage);
        stage.StageEnd();
    }

    /// <summary>Returns false if the end of the current stage has stopped the root already.</summary>
    bool Halt()
    {
        EndStage();
        if (!IsPlaying())
            return false;
        Stage = null;
        IsWeak = false;
        isPlaying = false;
        this.ReleaseCamera();
        return true;
    }

    void AnnounceStart(ITutorialStageController _)
    {
        Active.Add(this);
        OnGlobalStartEvent?.Invoke(this);
    }

    void AnnounceStop(ITutorialStageController _)
    {
        Active.Remove(this);
        OnGlobalStopEvent?.Invoke(this);
    }
}
