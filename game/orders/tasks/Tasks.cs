namespace Vantor.Game;

/// <summary>
/// The player's task module. It knows the orders in play, remembers which premade orders are done, and tells the inventory what is asked
/// for. It moves no items and saves no open orders: their owners do both.
/// </summary>
public partial class Tasks : PlayerStored<Tasks>, PlayerItems.IItemRequester
{
    public new const string NameShort = "cq", NameFull = "Tasks";

    const string NoGenerator = "TaskData is null! Can't genereate a ";

    [Description("the seconds until a neighbour asks again; L is the player's level")]
    public Expression QuestWaitTime = new("60 + L * 5");

    [Description("the player's level from which there are orders")]
    public int AppearLevel;

    /// <summary>The orders in play, the oldest first.</summary>
    [NonSerialized] public List<QuestInfo> ActiveQuests = [];

    /// <summary>The premade orders that the player has finished or dropped.</summary>
    [NonSerialized] public List<TaskPremadeID> CompletePremades = [];

    readonly Dictionary<int, double> requestList = [];
    JsonObject serialized;
    bool changed;

    public static event Action<Tasks, QuestInfo> OnGlobalQuestNew, OnGlobalQuestComplete, OnGlobalQuestReject;
    public static event Action<Tasks> OnGlobalUpdate;

    /// <summary>The requested items may have changed.</summary>
    public event Action OnUpdate;

    public event Action<QuestInfo> OnQuestNew, OnQuestComplete;

    /// <summary>An order was rejected or cancelled.</summary>
    public event Action<QuestInfo> OnQuestReject;

    public bool IsReady => Player.level >= AppearLevel;
    public bool IsAvailable => IsReady;

    public void AddQuest(QuestInfo info)
    {
        if (ActiveQuests.Contains(info))
            return;
        if (info.State == QuestState.None)
            info.State = QuestState.Active;
        ActiveQuests.Add(info);
        OnQuestNew?.Invoke(info);
    }

    /// <summary>Adds an available premade order, or else a generated one. Returns null without a generator.</summary>
    public QuestInfo AddQuest(TaskData genData, params Expression.Arg[] customArguments) =>
        AddQuest(genData, () => genData.Generate(null, false, customArguments));

    /// <summary>
    /// The same for somebody who asks for several things at once: a generated order is unlike the others. See
    /// <see cref="TaskData.GenerateUnlike"/>.
    /// </summary>
    /// <param name="others">Left out, they are the orders in play that the generator has made.</param>
    public QuestInfo AddQuestUnlike(TaskData genData, List<QuestInfo> others = null, int tries = 10) =>
        AddQuest(genData, () => genData.GenerateUnlike(others ?? GetQuests(genData), false, tries));

    /// <summary>The same, with the rewards of each task kept apart.</summary>
    public QuestInfo AddQuestMultipleTask(TaskData genData)
    {
        if (genData == null)
            EngineLog.Error(NoGenerator + "quest.");
        return AddQuest(genData, () => genData.Generate(null, true));
    }

    /// <summary>Adds orders for one kind of goods each, without events. There are fewer when the generator has nothing to ask for.</summary>
    public List<QuestInfo> AddQuests(TaskData genData, int taskCount)
    {
        if (genData == null)
        {
            EngineLog.Error(NoGenerator + "quests.");
            return null;
        }
        var result = new List<QuestInfo>();
        while (result.Count < taskCount)
        {
            var round = GetPremade(genData) is { } premade ? [premade] : TaskData.Split(genData.GenerateUnlike(result, true));
            if (round.Count == 0)
            {
                EngineLog.Warning($"The generator {genData} has nothing to ask for at level {TaskData.ReferenceLevel}.");
                break;
            }
            round = round.GetRange(0, Math.Min(round.Count, taskCount - result.Count));
            result.AddRange(round);
            ActiveQuests.AddRange(round);
        }
        return result;
    }

    /// <summary>Restores a saved order, and adds it unless it is complete.</summary>
    public QuestInfo AddQuest(JsonObject questData, bool returnNullOnFailure = false) => Restore(questData, returnNullOnFailure, reopen: true);

    /// <summary>The same for owners that keep dropped and paid orders: one that was saved as `None` is not opened again.</summary>
    public QuestInfo RestoreQuest(JsonObject questData, bool returnNullOnFailure = false) => Restore(questData, returnNullOnFailure, reopen: false);

    /// <param name="silent">No event of the module is raised.</param>
    public bool QuestComplete(QuestInfo quest, bool silent = false)
    {
        if (quest == null)
            return false;
        if (quest is PremadeQuest && !CompletePremades.Contains(quest.ComplexID))
            CompletePremades.Add(quest.ComplexID);
        changed = true;
        quest.State = QuestState.Complete;
        ActiveQuests.Remove(quest);
        if (!silent)
            CallQuestComplete(quest);
        return true;
    }

    public void CallQuestComplete(QuestInfo quest) => OnQuestComplete?.Invoke(quest);

    /// <summary>The player turns the order down. A premade one is never offered again. Returns false if it cannot be skipped.</summary>
    public bool QuestReject(QuestInfo quest)
    {
        if (quest is not { IsSkipable: true })
            return false;
        if (quest is PremadeQuest)
            CompletePremades.Add(quest.ComplexID);
        changed = true;
        quest.State = QuestState.Complete;
        ActiveQuests.Remove(quest);
        OnQuestReject?.Invoke(quest);
        return true;
    }

    /// <summary>The owner withdraws the order. A premade one can be offered again.</summary>
    public bool QuestCancel(QuestInfo quest)
    {
        if (quest == null)
            return false;
        quest.State = QuestState.None;
        if (quest is PremadeQuest)
            ResetCompletionFlag(quest.ComplexID);
        ActiveQuests.Remove(quest);
        OnQuestReject?.Invoke(quest);
        return true;
    }

    /// <summary>Takes an order that its owner no longer holds out of play. It keeps its state and does not count as rejected.</summary>
    public void QuestForget(QuestInfo quest)
    {
        if (ActiveQuests.Remove(quest))
            OnUpdate?.Invoke();
    }

    public bool QuestIsComplete(QuestInfo quest) => quest is PremadeQuest ? CompletePremades.Contains(quest.ComplexID) : quest is { IsComplete: true };

    public void ResetCompletionFlag(TaskPremadeID id)
    {
        CompletePremades.Remove(id);
        changed = true;
    }

    public bool QuestIsAvaliable(PremadeQuest quest)
    {
        var id = quest.ComplexID;
        return Player.Current.level >= quest.Level
            && !CompletePremades.Contains(id)
            && !ActiveQuests.Exists(active => active.ComplexID == id)
            && quest.PreviousQuests.TrueForAll(number => CompletePremades.Contains(QuestInfo.MakeComplexID(number, id.OwnerID)))
            && quest.RequiredQuests.TrueForAll(required => QuestManager.Get(Player).IsPlayingOrComplete(QuestDatabase.Get(required)));
    }

    /// <summary>Returns a copy of the first available order, or null.</summary>
    public QuestInfo GetPremade(IList<PremadeQuest> quests) => CopyOf(quests.Find(QuestIsAvaliable));

    public QuestInfo GetPremade(TaskData genData) => genData == null ? null : GetPremade(genData.PremadeQuests);
    public bool GotPremade(TaskData genData) => GetPremade(genData) != null;

    /// <summary>Returns a copy of that order, available or not, or null.</summary>
    public PremadeQuest GetPremadeById(TaskPremadeID complexID)
    {
        var generator = TaskDatabase.Get(complexID.OwnerID);
        return generator == null ? null : CopyOf(generator.FindPremade(complexID.ID));
    }

    /// <summary>A new list of the orders in play that the generator has made, the oldest first.</summary>
    public List<QuestInfo> GetQuests(TaskData genData) => ActiveQuests.FindAll(quest => quest.Owner == genData);

    public QuestInfo FindQuest(short id) => ActiveQuests.Find(quest => quest.ID == id);
    public QuestInfo FindQuest(ItemData item) => ActiveQuests.Find(quest => quest.Asks(item));

    public double GetItemRequested(int _itemId) => requestList.GetValueOrDefault(_itemId);

    public IEnumerable<(int Id, double Count)> GetRequestedItems()
    {
        foreach (var (id, count) in requestList)
            if (count > 0)
                yield return (id, count);
    }

    public override JsonObject Serialize()
    {
        if (serialized == null || changed)
            serialized = new JsonObject { ["cmp"] = new JsonArray(CompletePremades.ConvertAll(static id => (object)TaskPremadeID.Serialize(id))) };
        return serialized;
    }

    // The finished orders are read this early because owners that load before this module may already ask for premade orders.
    public override void BeforeDeserialize(JsonObject _data)
    {
        ActiveQuests.Clear();
        requestList.Clear();
        CompletePremades.Clear();
        serialized = _data;
        changed = false;
        foreach (var saved in _data.Get<JsonArray>("cmp") ?? [])
            CompletePremades.Add(TaskPremadeID.Deserialize(saved));
    }

    /// <summary>Returns true if the designer data has a problem.</summary>
    public override bool SelfTest()
    {
        var hasProblem = false;
        foreach (var generator in TaskDatabase.EnumerateEntries())
            foreach (var premade in generator.PremadeQuests)
            {
                Check(premade.Tasks, $"{NameFull} . 1. Premade quest's task in {generator} is null");
                Check(premade.Rewards, $"{NameFull} . 2. Premade quest's reward in {generator} is null");
            }
        if (!hasProblem)
            EngineLog.Write("Tasks is Ok.");
        return hasProblem;

        void Check(IEnumerable<Item> items, string message)
        {
            foreach (var item in items)
                if (item.Data == null)
                {
                    EngineLog.Error(message);
                    hasProblem = true;
                }
        }
    }

    protected override void WhenCreated()
    {
        OnQuestNew += quest => Announce(OnGlobalQuestNew, quest);
        OnQuestComplete += quest => Announce(OnGlobalQuestComplete, quest);
        OnQuestReject += quest => Announce(OnGlobalQuestReject, quest);
        OnUpdate += RefreshRequestList;
        OnUpdate += () => OnGlobalUpdate?.Invoke(this);
    }

    static PremadeQuest CopyOf(PremadeQuest stored)
    {
        if (stored == null)
            return null;
        stored.State = QuestState.None;
        return stored.Clone();
    }

    QuestInfo Restore(JsonObject record, bool returnNullOnFailure, bool reopen)
    {
        if (returnNullOnFailure && (record == null || record.Count == 0))
            return null;
        var id = record.Get("id", -1);
        var info = id < 0 ? new QuestInfo() : GetPremadeById(QuestInfo.MakeComplexID(id, record.Get("ow", -1)));
        if (info == null)
        {
            EngineLog.Warning("Premade quest not found on deserializing, generated new default task instead");
            return returnNullOnFailure ? null : new QuestInfo();
        }
        info.Deserialize(record);
        if (!info.IsComplete && (reopen || info.State != QuestState.None))
            AddQuest(info);
        return info;
    }

    QuestInfo AddQuest(TaskData generator, Func<QuestInfo> generate)
    {
        if (generator == null)
            return null;
        var info = GetPremade(generator) ?? generate();
        AddQuest(info);
        return info;
    }

    void Announce(Action<Tasks, QuestInfo> globalEvent, QuestInfo quest)
    {
        globalEvent?.Invoke(this, quest);
        OnUpdate?.Invoke();
    }

    void RefreshRequestList()
    {
        requestList.Clear();
        foreach (var quest in ActiveQuests)
            for (var i = quest.Tasks.Count - 1; i >= 0; i--)
            {
                var task = quest.Tasks[i];
                if (task.id < 0)
                    EngineLog.Error($"Unknown item with ID {task.id} in task at pos {i} from {task.Name}");
                else
                    requestList[task.id] = GetItemRequested(task.id) + task.Count;
            }
    }
}
