namespace Vantor.Game;

/// <summary>A building that asks for some merge pieces each day. Each target pays a gift, and all of them together a final reward.</summary>
public class EntityDailyTargets : EntityBase, ITaskUser
{
    const string FinalRewardDueKey = "fr";

    // The generators keep their lists of possible goods for some seconds.
    const int SecondsToNotice = 4;

    [Description("only pieces on the board pay a target; otherwise all of the player's items do")] public bool TargetCanBeCompletedOnlyFromBoard = true;
    [Stored, Id(typeof(TaskDatabase)), Description("the generator of the targets")] int taskDataId = -1;
    [Stored, Description("the entity type of the board")] EntityData.Reference boardData;
    [Stored, Description("the number of targets; C counts the earlier packs")] Expression targetCountExpression = new("8");
    [Stored, Description("the seconds from one pack to the next")] int cooldown = 86400;
    [Stored, Description("the ad tag of the video that doubles a reward")] string adTagDB = "dailyTargetAd";
    [Stored] Item finalReward = new();

    readonly List<QuestInfo> quests = [];
    Moment startTime;
    int generatedPacksCount;
    bool isFinalRewardDue;

    // The board on which there was nothing to ask for. A new pack comes when the player puts something on it, such as a source from the drawer.
    Board emptyBoard;

    /// <summary>While it has a handler, rewards are added unseen and the handler shows them.</summary>
    public static event Action<Item> OnRewardTaken;

    public event Action OnTargetsRefreshed, OnTargetUpdate;
    public event Action<QuestInfo> OnTargetComplete;

    /// <summary>The player's first such building, or null.</summary>
    public static EntityDailyTargets Current => PlayerEntities.Current == null ? null : PlayerEntities.Current.GetEntity<EntityDailyTargets>();

    public TaskData taskData => TaskDatabase.Get(taskDataId);
    public string AdTagDB => adTagDB;
    public List<QuestInfo> Quests => quests;
    public long LeftTime => startTime + cooldown - Clocks.time;
    public bool IsUnlocked => !IsRuined;
    public bool HasOpenTargets => quests.Exists(static quest => !quest.IsComplete);

    /// <summary>Null when the player has no such board.</summary>
    public Board Board => MergeContext.Find(boardData) is var context && context != null ? context.Board : null;

    public TaskData GetTaskGenerator() => taskData;

    public IList<QuestInfo> GetTasks() => quests;

    /// <summary>Whether the board holds what a target asks for.</summary>
    public bool IsOnBoard(QuestInfo quest) => Board is { } board && quest.Tasks is [var task, ..]
        && board.GetAvailiableCount(ElementDatabase.GetElementDataFromItemData(task.Data)) >= task.Count;

    public bool QuestCanBeCompleted(QuestInfo quest) => TargetCanBeCompletedOnlyFromBoard ? IsOnBoard(quest) : PlayerItems.Current.CanRemoveItems(quest.Tasks);

    /// <summary>Takes the pieces and pays the reward. Does nothing for a target that is done, gone or not covered.</summary>
    public void Complete(QuestInfo quest)
    {
        if (quest.IsComplete || !quests.Contains(quest) || !QuestCanBeCompleted(quest))
            return;
        TakeRequest(quest);
        Tasks.Current.QuestComplete(quest);
        isFinalRewardDue |= !HasOpenTargets;
        Pay(quest.Rewards.First());
        QueueFinalReward();
        OnTargetComplete?.Invoke(quest);
    }

    public void ShowHint(Item item) => MergeItemHintWindow.Show(Board, ElementDatabase.GetElementDataFromItemData(item.Data));

    public void RefreshViews() => OnTargetUpdate?.Invoke();

    public void ForceResyncTimer(long newStartTimer) => startTime = newStartTimer;

    /// <summary>Replaces the pack by a new one.</summary>
    public void RegenerateTasks()
    {
        var module = Tasks.Current;
        foreach (var quest in quests)
            if (!module.QuestIsComplete(quest) && !module.QuestReject(quest))
                module.QuestForget(quest);
        startTime = Clocks.time;
        quests.Clear();
        quests.AddRange(module.AddQuests(taskData, targetCountExpression.EvaluateToInt(new Expression.Arg("C", generatedPacksCount))) ?? []);
        // This announces the new targets to the goals of quests and to the ticks on the board.
        foreach (var quest in quests)
        {
            module.ActiveQuests.Remove(quest);
            module.AddQuest(quest);
        }
        if (quests.Count > 0)
            generatedPacksCount++;
        WaitForPiece(quests.Count > 0 ? null : Board);
        OnTargetsRefreshed?.Invoke();
    }

    public override void Start()
    {
        if (!Player.IsCurrent)
            return;
        Clocks.OnTick += OnTick;
        ComponentRepairable.OnRepaired += OnRepaired;
        // An empty pack is generated again at the next tick.
        if (quests.Count == 0)
            startTime = 0;
        QueueFinalReward();
    }

    public override void Deinit()
    {
        Clocks.OnTick -= OnTick;
        ComponentRepairable.OnRepaired -= OnRepaired;
        GUIManager.OnWindowClosed -= RetryFinalReward;
        WaitForPiece(null);
        Delay.RemoveQueue(this);
        if (Player != null && Player.Tasks() is var module && module != null)
            quests.ForEach(module.QuestForget);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["ql"] = new JsonArray(quests.ConvertAll(static quest => (object)quest.Serialize()));
        data["t"] = startTime;
        data["gp"] = generatedPacksCount;
        if (isFinalRewardDue)
            data[FinalRewardDueKey] = true;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        startTime = _data.Get<Moment>("t");
        base.Deserialize(_data);
        quests.Clear();
        if (!IsUnlocked)
            return;
        foreach (var record in _data.Get<JsonArray>("ql") ?? [])
            if (Player.Tasks().AddQuest(record as JsonObject, true) is { Tasks.Count: > 0 } quest)
                quests.Add(quest);
        generatedPacksCount = _data.Get("gp", 0);
        isFinalRewardDue = _data.Get(FinalRewardDueKey, false);
    }

    void OnRepaired(EntityBase repaired)
    {
        if (repaired == this)
            OnTick();
    }

    void OnTick()
    {
        // What can be asked for depends on the sources on the board, so that must be loaded.
        if ((startTime == 0 || LeftTime <= 0) && IsUnlocked && Board is not { IsBoardLocked: false })
            RegenerateTasks();
    }

    void WaitForPiece(Board board)
    {
        emptyBoard?.OnElementAdded -= OnPieceAdded;
        emptyBoard = board;
        emptyBoard?.OnElementAdded += OnPieceAdded;
    }

    void OnPieceAdded(IElement piece)
    {
        WaitForPiece(null);
        startTime = Clocks.time - cooldown + SecondsToNotice;
    }

    void TakeRequest(QuestInfo quest)
    {
        if (!TargetCanBeCompletedOnlyFromBoard)
        {
            PlayerItems.Current.RemoveItems(quest.Tasks, null, DisplayType.Hidden);
            return;
        }
        var (board, task) = (Board, quest.Tasks[0]);
        for (var i = 0; i < task.Count; i++)
            board.Remove(board.Find(element => element is { IsEnable: true, CanMove: true } && element.Data.Item == task.Data));
    }

    void Pay(Item reward)
    {
        if (reward is null || reward.Data == null)
            return;
        // While a window covers the building, the gift comes from the pointer.
        var source = WindowBase.Opened.Count > 0 ? null : ViewGameObject;
        PlayerItems.Current.AddItem(reward, source, ProcessMethod.NoCheck, OnRewardTaken != null ? DisplayType.Hidden : DisplayType.Popup);
        OnRewardTaken?.Invoke(reward.Clone());
    }

    void QueueFinalReward()
    {
        if (isFinalRewardDue)
            Delay.CallInQueueLate(GiveFinalReward, this, 1, [new QueueConditionRestrictions()]);
    }

    void RetryFinalReward(WindowBase closed) => GiveFinalReward();

    void GiveFinalReward()
    {
        GUIManager.OnWindowClosed -= RetryFinalReward;
        if (!isFinalRewardDue)
            return;
        if (WindowBase.Opened.Exists(static window => window is not UIMerge))
        {
            GUIManager.OnWindowClosed += RetryFinalReward;
            return;
        }
        isFinalRewardDue = false;
        Pay(finalReward);
    }
}
