namespace Vantor.Game;

/// <summary>
/// A few small orders that together fill one main order of a building, such as the crates of a boat. When no member is open any more, the
/// main order becomes `Pending`. The group passes on its owner's events about the main order, with itself as the sender.
/// </summary>
public class TaskGroup : ITaskUserEx
{
    [Stored, Id(typeof(TaskDatabase)), Description("the generator of its members")] int taskGenerator = -1;
    [Stored, Description("the name key of the delivery target whose order it fills")] string key;
    [Stored, Description("the number of members")] int groupSize = 3;
    [Stored, Description("the seconds after which a swapped member can be swapped again")] int swapSeconds = 1800;

    List<QuestInfo> _tasks = [];

    public TaskGroup() { }

    public TaskGroup(TaskData generator, string key, int groupSize) => (taskGenerator, this.key, this.groupSize) = (generator.ID, key, groupSize);

    public event Action<object> OnGenerateTasks;
    public event Action<object, QuestInfo> OnRequestComplete, OnTakeReward, OnDropRequest;

    public TaskData TaskGenerator => TaskDatabase.Get(taskGenerator);
    public ITaskUserEx Owner { get; private set; }
    public string Key => key;
    public int GroupSize => groupSize;
    public QuestInfo MainTask { get; private set; }

    /// <summary>A new list with the members that still wait for their goods.</summary>
    public List<QuestInfo> OpenTasks => _tasks.FindAll(static member => member?.State == QuestState.Active);

    bool IsMainTaskLive => MainTask is { State: not QuestState.None };

    /// <summary>Takes the goods of an open member, offering missing ones for gems, and pays its rewards at once.</summary>
    /// <param name="source">Where the items are seen to go and come from.</param>
    public static void HandIn(QuestInfo member, SceneObject source, PaymentTag tag)
    {
        if (member?.State == QuestState.Active)
            Payment.Pay(member.Tasks.ToItems(), () => Fill(member, source), null, source, true, DisplayType.Normal, tag, () => member.State == QuestState.Active);
    }

    /// <summary>Marks an open member as filled, whose goods or gems have been taken, and pays its rewards.</summary>
    public static void Fill(QuestInfo member, SceneObject source)
    {
        member.State = QuestState.Pending;
        PlayerItems.Current.AddItems(member.Rewards.ToItems(), source, ProcessMethod.NoCheck);
    }

    /// <summary>The seconds until a member that came from a swap can be swapped again.</summary>
    public int SecondsTillSwap(QuestInfo member) => (int)Math.Clamp(member.time - Clocks.time, 0, swapSeconds);

    /// <summary>Replaces an open member, for free, by one that asks for other goods. Returns false while it has to wait or may not be skipped.</summary>
    public bool TrySwap(QuestInfo member)
    {
        var index = _tasks.IndexOf(member);
        if (index < 0 || member is not { State: QuestState.Active, IsSkipable: true } || SecondsTillSwap(member) > 0
            || TaskGenerator.GenerateUnlike([.. OpenTasks, member]) is var other && other.Tasks.TrueForAll(task => member.Asks(task.Data)))
            return false;
        other.time = Clocks.time + swapSeconds;
        _tasks[index] = other;
        Tasks.Current.QuestReject(member);
        Tasks.Current.AddQuest(other);
        return true;
    }

    /// <summary>The generator of the main order, not that of the members.</summary>
    public TaskData GetTaskGenerator() => MainTask?.Owner;

    public IList<QuestInfo> GetTasks() => _tasks;

    /// <summary>Binds the group. An empty one is filled; members that it has stay as they are.</summary>
    public void Init(ITaskUserEx taskUser, QuestInfo mainTask)
    {
        if (taskUser == null)
            return;
        Unsubscribe();
        MainTask = mainTask;
        // A group that was loaded without a main order has only empty positions.
        if (_tasks.TrueForAll(static member => member == null))
        {
            _tasks.Clear();
            FillTasks();
            foreach (var member in _tasks)
                member?.State = IsMainTaskLive ? QuestState.Active : QuestState.None;
        }
        Owner = taskUser;
        Subscribe();
    }

    public void DeInit()
    {
        Unsubscribe();
        if (Owner == null)
            return;
        ClearTasks();
        Owner = null;
    }

    public void Subscribe()
    {
        if (Owner != null)
        {
            Owner.OnDropRequest += OwnerOnDropRequest;
            Owner.OnRequestComplete += OwnerOnRequestComplete;
            Owner.OnGenerateTasks += OwnerOnGenerateTasks;
            Owner.OnTakeReward += OwnerOnTakeReward;
        }
        QuestInfo.OnStateChange += OnQuestStateChange;
        Tasks.OnGlobalQuestComplete += OnQuestComplete;
    }

    public void Unsubscribe()
    {
        if (Owner != null)
        {
            Owner.OnDropRequest -= OwnerOnDropRequest;
            Owner.OnRequestComplete -= OwnerOnRequestComplete;
            Owner.OnGenerateTasks -= OwnerOnGenerateTasks;
            Owner.OnTakeReward -= OwnerOnTakeReward;
        }
        QuestInfo.OnStateChange -= OnQuestStateChange;
        Tasks.OnGlobalQuestComplete -= OnQuestComplete;
    }

    /// <summary>Fills an empty group. Without a live main order the members are placeholders that are not in play.</summary>
    public void FillTasks()
    {
        if (_tasks.Count > 0)
            return;
        for (var i = 0; i < groupSize; i++)
            _tasks.Add(IsMainTaskLive ? Tasks.Current.AddQuestUnlike(TaskGenerator, _tasks) : new QuestInfo());
    }

    public void CompleteTasks()
    {
        foreach (var member in _tasks.ToArray())
            Tasks.Current.QuestComplete(member, silent: true);
    }

    /// <summary>Empties the group. Members in play are rejected when the main order was dropped, and cancelled otherwise.</summary>
    public void ClearTasks()
    {
        var members = _tasks.ToArray();
        _tasks.Clear();
        var module = Tasks.Current;
        if (module == null)
            return;
        var isDropped = MainTask is { State: QuestState.None };
        foreach (var member in members)
        {
            if (!module.ActiveQuests.Contains(member))
                continue;
            if (isDropped)
                module.QuestReject(member);
            else
                module.QuestCancel(member);
        }
    }

    public JsonArray Serialize() => new(_tasks.ConvertAll(static member => (object)member?.Serialize()));

    public void Deserialize(JsonArray json) => Deserialize(json?.ConvertAll(static element => element as JsonObject));

    /// <summary>A position without a usable record keeps the member that it has.</summary>
    public void Deserialize(IEnumerable<JsonObject> json)
    {
        if (json == null)
            return;
        Unsubscribe();
        var saved = new List<JsonObject>(json);
        var members = new List<QuestInfo>(groupSize);
        for (var i = 0; i < groupSize; i++)
            members.Add(saved.Get(i) is { } record ? Restore(record, _tasks.Get(i)) : _tasks.Get(i));
        _tasks = members;
        Subscribe();
    }

    static QuestInfo Restore(JsonObject record, QuestInfo present)
    {
        var module = Tasks.Current;
        module.QuestCancel(present);
        if (module.RestoreQuest(record, returnNullOnFailure: true) is { } restored)
            return restored;
        if (present != null)
            module.AddQuest(present);
        return present;
    }

    void OnQuestComplete(Tasks controller, QuestInfo questInfo)
    {
        if (questInfo == MainTask)
            CompleteTasks();
    }

    void OnQuestStateChange(QuestInfo questInfo)
    {
        if (MainTask is not { } main || !_tasks.Contains(questInfo))
            return;
        if (main.State == QuestState.None)
        {
            MainTask = null;
            ClearTasks();
            OnDropRequest?.Invoke(this, main);
        }
        // A delivered order must not go back to travelling when its members are completed after it.
        else if (!main.IsComplete && !_tasks.Exists(static member => member?.State == QuestState.Active))
            main.State = QuestState.Pending;
    }

    void OwnerOnDropRequest(object owner, QuestInfo questInfo)
    {
        if (questInfo == MainTask)
            OnDropRequest?.Invoke(this, questInfo);
    }

    void OwnerOnTakeReward(object owner, QuestInfo questInfo)
    {
        if (questInfo == MainTask)
            OnTakeReward?.Invoke(this, questInfo);
    }

    void OwnerOnGenerateTasks(object owner) => OnGenerateTasks?.Invoke(this);

    void OwnerOnRequestComplete(object owner, QuestInfo questInfo)
    {
        if (questInfo == null || questInfo != MainTask)
            return;
        foreach (var member in _tasks.ToArray())
            if (member?.State == QuestState.Active)
                member.State = QuestState.None;
        OnRequestComplete?.Invoke(this, questInfo);
    }
}
