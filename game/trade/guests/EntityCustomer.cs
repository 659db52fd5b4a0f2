namespace Vantor.Game;

/// <summary>
/// A guest: it walks to the meeting area with an order, waits until it is served or refused, leaves, and comes again after a cooldown. The
/// <see cref="CustomerSpawner"/> decides how many may come.
/// </summary>
public partial class EntityCustomer : EntityNPC
{
    public static readonly List<EntityCustomer> Customers = [];

    [Stored, Description("the first entry whose season is open applies, or else the first of all")]
    CustomerData[] customerData = [];

    [Stored, Description("it has no view while it is away")]
    bool awayInvisible = true;

    [Stored, Description("when it is shown at all, and when it comes with orders")]
    UnlockConditionQuests showRequired = new(), questRequired = new();

    [Stored, Description("it comes only while its generator has a premade order")]
    bool premadeOnly;

    [Stored, Description("the bonus is the lootbox rewardLootbox; otherwise it is one bonusItem")]
    bool lootbox = true;

    [Stored, Lootbox] int rewardLootbox;
    [Stored] ItemData bonusItem;

    [Stored, Description("the served orders that earn a bonus; the count starts again each day")]
    byte tasksToBonus = 5;

    readonly OfToday<byte> tasksCurrent = new();
    bool isClearing;
    Moment nextTime;
    CustomerData currentData;

    static EntityCustomer()
    {
        OnNPCCreate += static npc =>
        {
            if (npc is EntityCustomer customer)
                Customers.Add(customer);
        };
        OnNPCDestroy += static npc => Customers.Remove(npc as EntityCustomer);
        CustomerSpawner.OnQuestPoolChanged += static _ => GiveQuests();
    }

    public bool AwayInvisible => awayInvisible;
    public UnlockConditionQuests ShowRequired => showRequired;
    public UnlockConditionQuests QuestRequired => questRequired;
    public byte TasksToBonus => tasksToBonus;
    public byte TasksCurrent => tasksCurrent;

    /// <summary>The second of the clock from which it may come again.</summary>
    public long NextTime => nextTime;

    public CustomerData CurrentData => currentData ??= GetActualCustomerData();
    public TaskData Generator => CurrentData?.Generator;
    public int Cooldown => CurrentData?.Cooldown ?? 0;
    public int CooldownOnCanceled => CurrentData?.CooldownOnCanceled ?? 0;
    public bool DoubleDrop => CurrentData != null && CurrentData.doubleRewardBonus != null && CurrentData.doubleRewardBonus.IsActive;
    public bool GotPremade => TaskModule.GotPremade(Generator);

    public override bool IsWaitingForQuest =>
        Quest != null && CurrentEntityState is EntityState.QUEST or EntityState.ATTACK && CustomerSpawner.IsActive(this);

    public override bool CanMove => base.CanMove && CurrentEntityState != EntityState.ATTACK;

    /// <summary>Lets customers whose time has come walk in, in random order, until all positions are held.</summary>
    public static void GiveQuests()
    {
        // During a load the places belong to those who have waited already.
        if (!Player.Active.IsLoaded)
            return;
        foreach (var customer in Customers.ToArray().Shuffle())
        {
            if (customer.CanMove)
                customer.OnTimer();
            if (CustomerSpawner.ActivePool.Count >= CustomerSpawner.MaxCustomers)
                return;
        }
    }

    public override TaskData GetTaskGenerator() => Generator;

    public override void Init()
    {
        base.Init();
        anim = GetData<ComponentAnimatorData>();
        if (!showRequired.Init(Player))
            showRequired.OnUnlocked += Appear;
        if (!questRequired.Init(Player))
            questRequired.OnUnlocked += OnTimer;
        map.FocusOnTap = false;
        if (SeasonManager.AreKnown)
            OnSeasonManagerInitialized();
        SeasonManager.OnInitialized += OnSeasonManagerInitialized;
        SeasonManager.OnOpened += OnSeasonOpened;
        SeasonManager.OnClosed += OnSeasonClosed;
    }

    public override void Start()
    {
        // A new customer that is designed as away has no timer yet.
        if (CurrentEntityState != EntityState.AWAY || nextTime > 0)
            return;
        ResetTimer(0);
        StartTimer(false, false);
    }

    public override void Destroy(bool _isClearing = false, bool _removeViewObject = true)
    {
        SeasonManager.OnInitialized -= OnSeasonManagerInitialized;
        SeasonManager.OnOpened -= OnSeasonOpened;
        SeasonManager.OnClosed -= OnSeasonClosed;
        showRequired.Unsubscribe();
        questRequired.Unsubscribe();
        isClearing = _isClearing;
        base.Destroy(_isClearing, _removeViewObject);
        // Refusing its order has started the timer again.
        StopTimer();
    }

    public bool CanTakeQuest() => nextTime <= Clocks.time
        && questRequired.IsUnlocked(false)
        && (CustomerSpawner.IsActive(this) || CustomerSpawner.CanTakePosition(this, false))
        && (!premadeOnly || GotPremade);

    /// <summary>Walks in if it may. One that is here already keeps its place and its order.</summary>
    public void OnTimer()
    {
        if (IsDestroyed || CustomerSpawner.IsActive(this) || !CanTakeQuest())
            return;
        StateChange(EntityState.MOVE_IN);
        ViewObjectCreate();
    }

    /// <summary>Makes it ask for something now, whatever its timer says. The argument is not used.</summary>
    public override void GiveQuest(QuestInfo _quest)
    {
        StopTimer();
        StopMoving();
        nextTime = 0;
        map.IsClickableReset(this);
        // It does not wait for a free position or a visit in the pool: another customer would take them first.
        if (questRequired.IsUnlocked(false) && (!premadeOnly || GotPremade))
            CustomerSpawner.TakePosition(this, CustomerSpawner.CurrentQuestPool == 0);
        CancelQuest();
        StateChange(CurrentEntityState is EntityState.STATIC or EntityState.IDLE ? EntityState.ATTACK : EntityState.QUEST);
        ViewObjectCreate();
    }

    public void GenerateQuest()
    {
        if (!CanTakeQuest())
            return;
        RenewQuest();
        CustomerSpawner.TakePosition(this, false);
    }

    public override void CompleteQuest(QuestInfo _quest, bool _isCanceled)
    {
        if (!_isCanceled && DoubleDrop)
            PayRewards(_quest);
        StartTimer(true, _isCanceled);
        GiveReward(_isCanceled);
        base.CompleteQuest(_quest, _isCanceled);
        StateChange(CurrentEntityState == EntityState.ATTACK ? EntityState.IDLE : _isCanceled ? EntityState.MOVE_OUT_SAD : EntityState.MOVE_OUT);
        CustomerSpawner.FreePosition(this, false);
    }

    /// <summary>Counts a served order towards the bonus.</summary>
    public void GiveReward(bool _isCanceled)
    {
        if (_isCanceled || ++tasksCurrent.Value < tasksToBonus)
            return;
        tasksCurrent.Value = 0;
        if (!lootbox)
            PlayerItems.Get(Player).AddItem(bonusItem, 1, ViewGameObject, ProcessMethod.NoCheck);
        else
            LootboxController.TryOpen(rewardLootbox, LootboxLevel.Epic, ownerId: EntityData.ID);
    }

    public void StartTimer(bool _resetTimer, bool _isCanceled)
    {
        if (_resetTimer)
            ResetTimer(_isCanceled ? CooldownOnCanceled : Cooldown);
        if (nextTime > 0)
            Delay.CallInQueueLate(OnTimer, this, nextTime);
    }

    public void StopTimer() => Delay.RemoveQueue(this);

    public void ResetTimer(int _waitTime) => nextTime = Clocks.time + _waitTime;

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (nextTime >= Clocks.time)
            data["nxt"] = nextTime;
        if (tasksCurrent != 0)
            data["tpr"] = tasksCurrent.Value;
        if (CurrentData != null)
            data["sn"] = CurrentData.seasonName;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        var season = _data.Get("sn", "");
        currentData = Array.FindLast(customerData, entry => entry.seasonName == season) ?? currentData;
        foreach (var record in _data.Get<JsonArray>("qsts") ?? [])
            RestoreQuest((JsonObject)record);
        if (SeasonManager.AreKnown && Quest != null && CurrentData?.seasonName != season)
            ResetCustomerData();

        nextTime = Clocks.time;
        if (Quest == null)
            nextTime = _data.Get("nxt", nextTime);
        else if (CustomerSpawner.CanTakePosition(this, true))
            CustomerSpawner.TakePosition(this, false);
        else
            DropQuest();
        if (!Player.Current.IsDateChangedInScene)
            tasksCurrent.Value = _data.Get<byte>("tpr");

        // The base class must not read the orders again. The record stays whole, because it is kept when reading it fails.
        var rest = new JsonObject();
        foreach (var (key, value) in _data)
            if (key != "qsts")
                rest[key] = value;
        base.Deserialize(rest);
    }

    void RestoreQuest(JsonObject record)
    {
        var quest = TaskModule.AddQuest(record);
        if (!quest.IsValid)
        {
            CancelQuest(quest);
            quest = TaskModule.AddQuestUnlike(Generator);
        }
        if (quest != null)
            Quests.Add(quest);
    }

    void RenewQuest()
    {
        CancelQuest();
        Quest = TaskModule.AddQuestUnlike(Generator);
    }

    // A cancelled order that it went on holding would be saved, and would take a position at the next load.
    void DropQuest()
    {
        CancelQuest();
        Quest = null;
    }
}
