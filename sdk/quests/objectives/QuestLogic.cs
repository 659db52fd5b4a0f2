namespace Vantor.SDK;

/// <summary>
/// An objective: something that the player has to do in an act. It counts from the start of its quest, not only from the start of its
/// own stage. Its own stages are hints that run while it is the current stage; when they run out, it completes.
/// <para>
/// A derived objective subscribes to the game in <see cref="OnQuestBegin"/> and unsubscribes in <see cref="Unsubscribe"/>. On every
/// change it calls <see cref="RaiseProgressUpdate"/>, and Complete once its target is met, in <see cref="OnStart"/> too.
/// </para>
/// </summary>
public abstract class QuestLogic : TutorialPrefab, ISerializable<JsonObject>
{
    [Description("whether customDescription and customIcon replace the text and icon of its line")]
    public bool useCustomDescription;

    public Sprite customIcon;

    [Description("the key of the text")]
    public string customDescription;

    [Description("the keys of the texts that fill {0}, {1} and so on")]
    public string[] args = [];

    bool isUnsubscribeCalled, isProgressReady, isQuestActive;

    protected QuestLogic()
    {
        OnProgressUpdate += () => OnGlobalProgressUpdate?.Invoke(this);
        OnProgressReady += isReady => OnGlobalProgressReady?.Invoke(this, isReady);
    }

    public static event Action<QuestLogic> OnGlobalProgressUpdate;
    public static event Action<QuestLogic, bool> OnGlobalProgressReady;

    public event Action OnProgressUpdate;
    public event Action<bool> OnProgressReady;

    /// <summary>Whether it was restored from a saved game.</summary>
    public bool IsLoaded { get; private set; }

    public bool IsSkipped { get; protected set; }

    /// <summary>Its act; null in a plain tutorial.</summary>
    public QuestActions OwnerActions => Root as QuestActions;

    /// <summary>Whether the player could advance it right now, for example because they hold what a recipe needs.</summary>
    public bool IsProgressReady
    {
        get => isProgressReady && !IsComplete;
        set
        {
            if (isProgressReady == value)
                return;
            isProgressReady = value;
            OnProgressReady(value);
        }
    }

    /// <summary>False when it has nothing to point at.</summary>
    public virtual bool CanShow => true;

    /// <summary>Whether its line is ticked, whatever the line's own count says.</summary>
    public virtual bool IsMet => IsComplete;

    public virtual bool CanSkip => true;

    /// <summary>What the player has started for it and only has to wait for, such as a repair that he has paid. Null when there is nothing.</summary>
    public virtual ITimer Work => null;

    /// <summary>A text that is worked out at run time and replaces the custom description.</summary>
    public virtual string GetSpecificCustomDescription => "";

    /// <summary>The text of its line, for finding mistakes in data.</summary>
    public string objective
    {
        get
        {
            try
            {
                return GetFinalObjectivesInfo()?.Text;
            }
            catch (Exception e)
            {
                return e.ToString();
            }
        }
    }

    /// <summary>Leads the player to its target: moves the camera, opens a window or shows a message.</summary>
    public abstract void Show();

    /// <summary>Chooses its target. Unless it is forced to, it keeps one that is chosen already.</summary>
    public virtual void InitObjectives(bool _forced) { }

    /// <summary>True when it has no valid target. Its quest then ends without a reward.</summary>
    public virtual bool ShouldAbandon() => false;

    /// <summary>Hands what it has chosen to the same objective in a copy of the quest.</summary>
    public virtual void CopyObjectiveTo(QuestLogic dest) { }

    /// <summary>What is wrong with its data, or null. The content check reports it.</summary>
    public virtual string GetObjectivesCorrect() => null;

    /// <summary>Items that it adds to the quest's reward, or null.</summary>
    public virtual Item[] GetBonusReward() => null;

    public virtual bool Refresh() => false;

    /// <summary>A goal that was met stays met after a restart. If the player has spent or sold since what it counts, it is saved as skipped.</summary>
    public virtual JsonObject Serialize() => IsSkipped || (IsMet && GetObjectivesInfo() is { IsComplete: false }) ? new() { ["skp"] = true } : [];

    public virtual void Deserialize(JsonObject _data)
    {
        IsLoaded = _data != null;
        IsSkipped = _data.Get("skp", false);
    }

    /// <summary>Its line with the designers' text and icon; null hides it.</summary>
    public QuestActions.Objective GetFinalObjectivesInfo()
    {
        var line = GetObjectivesInfo();
        if (line == null || !useCustomDescription)
            return line;
        if (GetSpecificCustomDescription is { Length: > 0 } text)
            line.Text = text;
        else if (!string.IsNullOrWhiteSpace(customDescription))
            line.Text = Language.Get(customDescription, LocalizedArgs());
        if (customIcon != null)
            line.Icon = customIcon;
        return line;
    }

    public string[] LocalizedArgs() => args.Select(key => key.Localize());

    public void Skip()
    {
        if (IsSkipped)
            return;
        IsSkipped = true;
        Complete();
        RaiseProgressUpdate();
    }

    /// <summary>Ends its whole quest without a reward.</summary>
    public void Abandon()
    {
        Root.AbandonQuest();
        Complete();
    }

    /// <summary>Stops listening to the game, once for all.</summary>
    public void TryUnsubscribe()
    {
        if (isUnsubscribeCalled)
            return;
        isUnsubscribeCalled = true;
        Unsubscribe();
    }

    /// <summary>Its stage begins. Complete here if the target is met already.</summary>
    protected abstract void OnStart();

    /// <summary>A new line with its text and progress; null hides it.</summary>
    protected abstract QuestActions.Objective GetObjectivesInfo();

    protected void RaiseProgressUpdate() => OnProgressUpdate();

    protected virtual void OnQuestBegin() => InitObjectives(false);
    protected virtual void OnQuestEnd() => TryUnsubscribe();
    protected virtual void OnOwnerEnd() => TryUnsubscribe();

    protected virtual void Unsubscribe()
    {
        try
        {
            if (!IsPlaying && !IsComplete)
                OnEnd();
        }
        catch (Exception e)
        {
            // Its stage never began, so a derived OnEnd may miss what it wants to release. The rest is released all the same.
            EngineLog.Exception(e, this);
        }
        Unsbuscribe();
    }

    /// <summary>A second hook at the end of <see cref="Unsubscribe"/>.</summary>
    protected virtual void Unsbuscribe() { }

    protected override bool ContinueOnEmpty() => false;

    protected override void OnBegin()
    {
        InitObjectives(false);
        Start();
    }

    protected override void OnEnd()
    {
        TryUnsubscribe();
        IsProgressReady = false;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (Root != null)
            Root.OnStopEvent += OwnerStopped;
        if (OwnerActions != null)
        {
            QuestActionsOrder.OnQuestBegin += RunBegun;
            QuestActionsOrder.OnQuestComplete += RunStopped;
            if (OwnerActions.Orders == null || OwnerActions.Orders.Active == null)
                return;
        }
        isQuestActive = true;
        OnQuestBegin();
    }

    protected override void WhenDisabled()
    {
        if (Root != null)
            Root.OnStopEvent -= OwnerStopped;
        QuestActionsOrder.OnQuestBegin -= RunBegun;
        QuestActionsOrder.OnQuestComplete -= RunStopped;
        if (isQuestActive)
            EndQuest();
    }

    /// <summary>An objective that was skipped before its turn, or before a restart, is not asked for again.</summary>
    private protected void Start()
    {
        if (IsSkipped)
            Complete();
        else if (ShouldAbandon())
            Abandon();
        else
            OnStart();
    }

    void OwnerStopped(ITutorialStageController root) => OnOwnerEnd();

    void RunBegun(QuestActionsOrder order)
    {
        // The acts that were played before a restart are over: their objectives must not count, or take anything, again.
        if (order != OwnerActions.Orders || order.Acts.IndexOf(OwnerActions) < order.ActiveIndex)
            return;
        isQuestActive = true;
        OnQuestBegin();
    }

    void RunStopped(QuestActionsOrder order)
    {
        if (ReferenceEquals(order, OwnerActions.Orders))
            EndQuest();
    }

    void EndQuest()
    {
        isQuestActive = false;
        OnQuestEnd();
    }
}
