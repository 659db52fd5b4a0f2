namespace Vantor.Game;

/// <summary>
/// A neighbour who walks from building to building and now and then asks for a favour. In the state IDLE it stands still and asks for
/// nothing. It is never saved.
/// </summary>
public partial class EntityCitizen : EntityNPC, TutorialActionMoveReactor
{
    /// <summary>The most citizens that ask for something at the same time.</summary>
    public const int MaxCustomers = 6;

    const byte ClickPriority = 5;

    /// <summary>The citizens that ask for something now.</summary>
    public static readonly List<EntityCitizen> CurrentCustomers = [];

    // All citizens share one timer, which hands out the next request at this second of the clock.
    static Moment nextTimer;
    static Coroutine timer;

    [Stored, Id(typeof(TaskDatabase)), Description("the first one makes its requests")]
    int[] generators = [0];

    bool isTakingQuest;

    public static int QuestWaitTime => (int)Tasks.Current.QuestWaitTime.Evaluate(new Expression.Arg("L", Player.Current.level));

    /// <summary>An unknown id gives null.</summary>
    public TaskData[] Generators { get; private set; } = [];

    public virtual TaskData MainGenerator => Generators.First();

    // One that is busy elsewhere is not seen here, unless it has a request for the player. While the spawner is off, the neighbours belong to a
    // scene of the story.
    bool IsElsewhere => !IsIdle && Quest == null && CitizenSpawner.Instance is { IsEnabled: true } && StandIn.Shows(EntityData);

    bool IsIdle => CurrentEntityState == EntityState.IDLE;

    /// <summary>Starts the wait for the next request, unless it is running.</summary>
    public static void StartTimer()
    {
        if (timer is { IsRunning: true })
            return;
        nextTimer = Clocks.time + QuestWaitTime;
        timer = Player.Current.StartCoroutineSafe(HandOutRequests());
    }

    public override TaskData GetTaskGenerator() => MainGenerator;

    public override void Init()
    {
        base.Init();
        IsTemporary = true;
        map.IsClickableSet(this, true, ClickPriority);
        Map.OnDragCellProgress += CancelMoving;
        StandIn.OnChanged += OnStandInChanged;
        OnThisVisibilityConfirm += _ => !IsElsewhere;
        Generators = Array.ConvertAll(generators, static id => TaskDatabase.Get(id));
    }

    public override void Start() => TakeQuest();

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        if (IsDestroyed)
            return;
        Player.StopCoroutine(ref moveOutTimer);
        Delay.RemoveQueue(this);
        Map.OnDragCellProgress -= CancelMoving;
        StandIn.OnChanged -= OnStandInChanged;
        ReleaseTarget();
        base.Destroy(isClearing, removeViewObject);
        CurrentCustomers.Remove(this);
    }

    public override void OnAfterStateChanged(EntityState from, EntityState newState)
    {
        if (ViewObject == null || IsInitializing)
            return;
        if (IsIdle)
        {
            StopMoving();
            TryRejectQuest();
            return;
        }
        StartMoving();
        if (Player.Loaded)
            TakeQuest();
    }

    public virtual bool CanTakeQuest() =>
        !IsIdle && !IsElsewhere && Quest == null && CurrentCustomers.Count < MaxCustomers && !CurrentCustomers.Contains(this) && Player.IsCurrent;

    /// <summary>Returns null when its generator is missing or has nothing to ask for.</summary>
    public virtual QuestInfo MakeQuest()
    {
        if (MainGenerator == null)
        {
            Complain("has no generator");
            return null;
        }
        var quest = TaskModule.AddQuestUnlike(MainGenerator);
        if (quest is { Tasks.Count: > 0 })
            return quest;
        CancelQuest(quest);
        return null;
    }

    public void TakeQuest()
    {
        // The change of state calls this method again.
        if (isTakingQuest || !CanTakeQuest())
            return;
        isTakingQuest = true;
        Quest = MakeQuest();
        StateChange(EntityState.QUEST);
        isTakingQuest = false;
        if (Quest != null)
            JoinCustomers();
    }

    /// <summary>Replaces its request. One that the caller has made is taken even when enough citizens are asking.</summary>
    public override void GiveQuest(QuestInfo quest)
    {
        CancelQuest();
        Quest = null;
        CurrentCustomers.Remove(this);
        Quest = quest ?? (CanTakeQuest() ? MakeQuest() : null);
        if (Quest != null)
            JoinCustomers();
        else
            onQuestRemind?.Invoke(this, null);
    }

    public override void CompleteQuest(QuestInfo quest, bool isCanceled)
    {
        base.CompleteQuest(quest, isCanceled);
        CurrentCustomers.Remove(this);
        StartTimer();
        if (!isCanceled)
            PlayJoy();
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void WatchLoads()
    {
        Player.OnBeforeLoad += static (player, _) => player.StopCoroutine(ref timer);
        // A building is saved with its mark, but the citizen who was heading for it is not.
        Player.OnAfterLoaded += static (player, _) =>
        {
            if (PlayerEntities.Get(player) is var store && store != null)
                store.GetEntities(static entity => entity.CitizenTargetIsBusy).ForEach(static entity => entity.CitizenTargetIsBusy = false);
        };
    }

    static IEnumerator HandOutRequests()
    {
        var second = Yield.Seconds(1);
        while (true)
        {
            while (Clocks.time < nextTimer)
                yield return second;
            var free = PlayerEntities.Current.GetEntities<EntityCitizen>(static citizen => citizen.CanTakeQuest());
            if (free.Count == 0)
                yield break;
            free.GetRandom().TakeQuest();
            if (CurrentCustomers.Count >= MaxCustomers)
                yield break;
            // After a long absence several requests follow each other at once.
            nextTimer += Math.Max(QuestWaitTime, 1);
            yield return null;
        }
    }

    void OnStandInChanged(EntityData neighbour)
    {
        if (neighbour != EntityData || IsDestroyed)
            return;
        if (!IsElsewhere)
            ViewObjectCreate(Position);
        else if (ViewObject != null)
        {
            StopMoving();
            ViewObjectDestroy();
        }
    }

    void JoinCustomers()
    {
        CurrentCustomers.Add(this);
        onQuestRemind?.Invoke(this, Quest);
    }
}
