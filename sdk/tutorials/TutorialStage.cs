namespace Vantor.SDK;

/// <summary>
/// One step of a tutorial or quest. A derived stage does its work in <see cref="Begin"/>, calls <see cref="Complete"/> then or later,
/// and undoes in <see cref="End"/> what it has begun. <see cref="End"/> may be called without <see cref="Begin"/>.
/// </summary>
public abstract class TutorialStage : SceneComponent, ITutorialStage
{
    [Description("the list that runs the stage; the list sets it")]
    public ITutorialStageController Owner;

    [Stored, Description("names the stage in the log, and for jumps")]
    string customName;

    public static event Action<TutorialStage> OnStageBegin;
    public static event Action<TutorialStage> OnStageEnd;

    public bool IsComplete { get; protected set; }

    /// <summary>True from its beginning to its end.</summary>
    public bool IsPlaying { get; protected set; }

    public string name
    {
        get => string.IsNullOrEmpty(customName) ? Autoname() : customName;
        set => customName = value;
    }

    public virtual ITutorialStageController Root => Owner?.Root;
    public virtual EngineObject TargetsKey => Owner.TargetsKey;
    public virtual List<EntityBase> Targets => Owner.Targets;

    /// <summary>Entries may be null or destroyed.</summary>
    public virtual List<SceneObject> UITargets => Owner.UITargets;

    /// <summary>Changes whenever the stage begins or ends, so that late work can tell whether its run is over.</summary>
    protected int RunId { get; private set; }

    public abstract int GetCost();

    public virtual void ResetComplete() => IsComplete = false;

    /// <summary>Destroys the component at once.</summary>
    public virtual void Destroy() => DestroyNow(this);

    public string GetDefaultName() => Autoname();

    /// <summary>Begins the stage. If it throws, the exception is logged and the stage completes, so that the player is not left waiting.</summary>
    public void StageBegin()
    {
        var run = ++RunId;
        (IsComplete, IsPlaying) = (false, true);
        OnStageBegin?.Invoke(this);
        try
        {
            Begin();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
            if (run == RunId)
                Complete();
        }
    }

    public void StageEnd()
    {
        RunId++;
        (IsComplete, IsPlaying) = (true, false);
        Tutorials.OnUpdate -= StageUpdate;
        try
        {
            End();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
        OnStageEnd?.Invoke(this);
    }

    protected virtual void Begin() { }

    /// <summary>Called every frame after <see cref="EnableUpdate"/>.</summary>
    protected virtual void StageUpdate() { }

    protected virtual void End() { }

    /// <summary>A readable name made from the stage's settings.</summary>
    protected virtual string Autoname() => "";

    /// <summary>Asks for <see cref="StageUpdate"/> until the stage ends. Call it at most once a run.</summary>
    protected void EnableUpdate() => Tutorials.OnUpdate += StageUpdate;

    /// <summary>Lets the list go on. A stage that is not the current one is only marked as complete.</summary>
    protected void Complete()
    {
        if (IsComplete)
            return;
        IsComplete = true;
        ContinueOwner();
    }

    /// <summary>Completes after some seconds, or after one frame if they are negative.</summary>
    protected void CompleteDelayed(float seconds)
    {
        if (IsComplete || Player.Current == null || !Player.Current.IsActiveAndEnabled)
            return;
        IsComplete = true;
        Player.Current.StartCoroutine(ContinueLater(seconds));
    }

    /// <summary>Logs why the stage cannot do its work, and completes it.</summary>
    protected void GiveUp(string reason)
    {
        EngineLog.Warning($"{GetType().Name} in {ObjectName} is passed over: {reason}", this);
        Complete();
    }

    /// <summary>The first existing target of that class, or null.</summary>
    protected T GetTarget<T>() where T : class
    {
        foreach (var target in GetTargets<T>())
            return target;
        return null;
    }

    /// <summary>The existing targets of that class. The list is read while the sequence is enumerated.</summary>
    protected IEnumerable<T> GetTargets<T>() where T : class
    {
        for (var i = 0; i < Targets.Count; i++)
            if (StageTargets.Exists(Targets[i]) && Targets[i] is T target)
                yield return target;
    }

    /// <summary>The existing interface targets.</summary>
    protected List<SceneObject> GetUITargets() => UITargets.FindAll(target => target != null);

    /// <summary>Call it after changing a target list: what the player may tap follows the targets.</summary>
    protected static void TargetsChanged() => GameCamera.UpdateRestrictions();

    IEnumerator ContinueLater(float seconds)
    {
        var run = RunId;
        yield return seconds < 0 ? null : Yield.Seconds(seconds);
        if (this != null && run == RunId)
            ContinueOwner();
    }

    void ContinueOwner()
    {
        if (!IsAlive(Owner))
        {
            EngineLog.Error("Owner is not assigned: " + name, this);
            Owner = SceneObject.GetAll<ITutorialStageController>().Find(controller => controller.GetStages().Contains(this));
            if (Owner == null)
            {
                EngineLog.Error("Owner not found in components!", this);
                return;
            }
        }
        if (Owner.currentStage == this || Owner.currentStage == null)
            Owner.TryContinue();
    }
}
