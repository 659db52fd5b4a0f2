namespace Vantor.SDK;

/// <summary>The player's quests: the lists that give them, what runs, what is complete, and the rewards that wait to be claimed.</summary>
public partial class QuestManager : PlayerStored<QuestManager>
{
    public new const string NameShort = "qm", NameFull = "Quests";
    public const string SceneDataKey = "qst";

    [Stored, Description("whether the lists give quests")]
    bool isEnabled = true;

    [Description("the most quests that run or are pending, over all lists that do not ignore it")]
    public int MaxQuestsActive = 3;

    readonly List<QuestActionsOrder> activeQuests = new(5);
    readonly HashSet<QuestData> completeQuests = [];
    readonly List<QuestData> questsQueued = [];
    readonly List<QuestActionsOrder> pendingReward = [];

    /// <summary>While the lists are being stopped, the stop events of their acts must not begin them again.</summary>
    bool isStopping;

    static QuestManager()
    {
        QuestLogic.OnGlobalProgressUpdate += objective => OnQuestUpdateProgress?.Invoke(objective.OwnerActions, objective);
        QuestLogic.OnGlobalProgressReady += (objective, isReady) => OnQuestProgressReady?.Invoke(objective.OwnerActions, objective, isReady);
    }

    /// <summary>This quest is the head of the pending queue now.</summary>
    public static event Action<QuestData> OnQuestPending;

    /// <summary>A quest runs. The flag is false when it was restored from the saved game.</summary>
    public static event Action<QuestActionsOrder, bool> OnQuestBegin;

    /// <summary>An act of a running quest has begun.</summary>
    public static event Action<QuestActionsOrder, QuestActions> OnQuestStage;

    /// <summary>The act is null for an objective outside a quest.</summary>
    public static event Action<QuestActions, QuestLogic> OnQuestUpdateProgress;

    public static event Action<QuestActions, QuestLogic, bool> OnQuestProgressReady;

    /// <summary>A quest has finished. Its order is destroyed afterwards.</summary>
    public static event Action<QuestActionsOrder> OnQuestComplete;

    public static event Action<QuestData> OnQuestWaitForClaim;

    /// <summary>A claim was settled with these items, which may be none.</summary>
    public static event Action<QuestData, List<Item>> OnQuestClaimed;

    /// <summary>True from the reading of the profile until it is left.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>Setting it begins or stops every list.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            isEnabled = value;
            if (AllQuests.Length == 0 && SceneData.Get<SceneQuests>(SceneDataKey) != null)
                EngineLog.Error("AllQuest Null Link Detected!", this);
            if (!value)
                StopLists();
            for (var i = AllQuests.Length - 1; value && i >= 0; i--)
                AllQuests[i].Begin(false);
        }
    }

    /// <summary>The running quests of all lists, in the order in which they began.</summary>
    public IReadOnlyList<QuestActionsOrder> ActiveQuests => activeQuests;

    /// <summary>Whether a giver whose quest is paid has not finished the thanks yet.</summary>
    public bool IsAnybodyThanking => activeQuests.Exists(static quest => quest.IsComplete);

    /// <summary>The head of the pending queue, or null.</summary>
    public QuestData QuestPending => questsQueued.First();

    public bool IsComplete(QuestData quest) => quest != null && completeQuests.Contains(quest);
    public bool IsPlaying(QuestData quest) => GetActive(quest) != null;
    public bool IsPlayingOrComplete(QuestData quest) => IsComplete(quest) || IsPlaying(quest);
    public bool IsIgnoredInCommonCount(QuestData quest) => Array.Exists(AllQuests, list => list.IgnoreCommonMaxCount && list.HoldsInOrder(quest));

    /// <summary>Whether the quest is complete, or runs the act at that position or a later one.</summary>
    public bool HasReached(QuestData quest, int act) => IsComplete(quest) || (GetActive(quest) is { } order && order.ActiveIndex >= act);

    /// <summary>The running order of the quest, or null.</summary>
    public QuestActionsOrder GetActive(QuestData quest) => FindRun(activeQuests, quest);

    public List<QuestActionsOrder> GetRewardsPending() => pendingReward;
    public bool IsRewardPending(QuestActionsOrder order) => pendingReward.Contains(order);
    public bool IsRewardPending(QuestData quest) => FindRun(pendingReward, quest) != null;

    /// <summary>The saved state of a quest that has not begun again since the load, or null.</summary>
    public JsonObject GetSavegame(QuestData quest) => Array.Find(AllQuests, list => list.GotSavegame(quest))?.GetSavegame(quest, false);

    /// <summary>Starts a quest now, whatever its conditions and the limits say. Returns false if it runs already.</summary>
    /// <param name="state">It goes on from here, if this is not empty.</param>
    public bool QuestBegin(QuestData quest, JsonObject state = null)
    {
        if (quest == null)
            return false;
        if ((Array.Find(AllQuests, list => list.HoldsInOrder(quest)) ?? AllQuests.First()) is not { } home)
        {
            EngineLog.Error("Couldn't find QuestList for " + quest, this);
            return false;
        }
        if (home.IsActive(quest))
            return false;
        home.ForgetCompletion(quest);
        if (state is { Count: > 0 })
            home.Restore(quest, state);
        home.BeginQuest(quest, true);
        return true;
    }

    /// <summary>Records the quest as complete. If it runs, it ends and pays its base reward, unless that was paid.</summary>
    public void MarkComplete(QuestData quest)
    {
        foreach (var list in AllQuests)
        {
            list.MarkComplete(quest);
            list.Stop(quest);
        }
    }

    public void PendingEnqueue(QuestData quest)
    {
        questsQueued.Add(quest);
        if (questsQueued.Count == 1)
            OnQuestPending?.Invoke(quest);
    }

    /// <summary>Begins the head of the pending queue: the player has accepted it.</summary>
    public bool QuestPendingBegin()
    {
        if (questsQueued is not [var quest, ..])
        {
            EngineLog.Warning("Trying to begin NULL quest!", this);
            return false;
        }
        questsQueued.RemoveAt(0);
        if (!Array.Exists(AllQuests, list => list.BeginPending(quest)))
            return false;
        if (QuestPending != null)
            OnQuestPending?.Invoke(QuestPending);
        BeginLists(false);
        return true;
    }

    /// <summary>Puts a quest's reward up for claiming.</summary>
    public void PutReward(QuestActionsOrder order)
    {
        if (order == null)
            return;
        pendingReward.AddOnce(order);
        OnQuestWaitForClaim?.Invoke(order.OwnerQuest);
    }

    /// <summary>Settles a claim. The reward is paid once, also into a full storage. Returns false while the act's objectives are not done.</summary>
    /// <param name="rewards">Gets the items that were paid.</param>
    public bool GetReward(QuestActionsOrder order, List<Item> rewards = null)
    {
        if (order == null || order.Active == null)
            return false;
        rewards?.Clear();
        if (!order.Active.IsComplete())
            return false;
        List<Item> paid = [];
        if (pendingReward.Contains(order) && !order.IsComplete)
        {
            paid = order.Active.GetReward();
            // Marked first: the items may bring a level-up, whose handlers may save the game or claim again.
            order.IsComplete = true;
            if (!PlayerItems.Current.AddItems(paid, null, ProcessMethod.NoCheck))
                return order.IsComplete = false;
            rewards?.AddRange(paid);
        }
        OnQuestClaimed?.Invoke(order.OwnerQuest, paid);
        pendingReward.Remove(order);
        return true;
    }

    public override bool IsMultiplayer() => true;
    public override bool CanSave() => true;

    public override void OnActivated()
    {
        Unsubscribe();
        Reset();
        Player.OnAfterLoaded += AfterLoaded;
        Player.OnLevelUpAnimation += LevelAnnounced;
        TutorialBase.OnGlobalStopEvent += RootStopped;
    }

    public override void OnDeactivated()
    {
        Unsubscribe();
        Reset();
    }

    public override void Unload()
    {
        IsLoaded = false;
        Reset();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Unsubscribe();
    }

    static QuestActionsOrder FindRun(List<QuestActionsOrder> runs, QuestData quest)
    {
        foreach (var run in runs)
            if (run != null && run.OwnerQuest == quest)
                return run;
        return null;
    }

    void Unsubscribe()
    {
        Player.OnAfterLoaded -= AfterLoaded;
        Player.OnLevelUpAnimation -= LevelAnnounced;
        TutorialBase.OnGlobalStopEvent -= RootStopped;
    }

    void AfterLoaded(Player player, bool isFirstLoad)
    {
        if (IsLoaded)
            IsEnabled = isEnabled;
    }

    void LevelAnnounced(Player player, int level)
    {
        if (isEnabled)
            BeginLists(true);
    }

    void RootStopped(TutorialBase root)
    {
        BeginLists(false);
        // After a crash the player need not accept, finish or learn the same again.
        Player.AutosaveSoon();
    }

    void BeginLists(bool ignoreTimeouts)
    {
        foreach (var list in AllQuests)
            list.Begin(ignoreTimeouts);
    }

    void StopLists()
    {
        foreach (var list in AllQuests)
            list.Stop();
    }

    void Reset()
    {
        // A routine that is stopped from outside would leave its list waiting for ever.
        foreach (var list in AllQuests)
            list.CancelTimeout();
        StopLists();
        pendingReward.Clear();
        questsQueued.Clear();
        activeQuests.Clear();
        completeQuests.Clear();
    }
}
