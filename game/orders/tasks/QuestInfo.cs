namespace Vantor.Game;

/// <summary>
/// An order: it asks for goods and promises rewards. A <see cref="TaskData"/> generates it, and whoever shows it owns and saves it. The task
/// module only knows which orders are in play.
/// </summary>
public class QuestInfo : ISerializable<JsonObject>
{
    const int MaxRepairDraws = 10;

    [NonSerialized] public sbyte questGiver = -1;
    [Description("the goods that it asks for")] public List<QuestTask> Tasks = [];
    public List<QuestReward> Rewards = [];
    [Description("the player may drop it")] public bool IsSkipable = true;
    public bool IsBuyable = true;
    [NonSerialized] public int OwnerID = -1;
    [Description("the number of a premade order within its generator; saved games know it by this number")] public short ID = -1;

    QuestState state;
    Moment moment = -1;

    /// <summary>Raised whenever the state of any order is set, also to the value that it had.</summary>
    public static event Action<QuestInfo> OnStateChange;

    /// <summary>A second of the clock that the owner sets, usually the end of a wait; -1 for none.</summary>
    public long time { get => moment; set => moment = value; }

    /// <summary>Whether the player has watched the video that doubles its rewards.</summary>
    public bool IsBoosted { get; set; }

    public QuestState State
    {
        get => state;
        set
        {
            state = value;
            OnStateChange?.Invoke(this);
        }
    }

    /// <summary>The generator that made it, or null.</summary>
    public TaskData Owner
    {
        get => TaskDatabase.Get(OwnerID);
        set => OwnerID = value == null ? -1 : value.ID;
    }

    public TaskPremadeID ComplexID => new(OwnerID, ID);
    public bool IsComplete => state == QuestState.Complete;

    /// <summary>Whether it is complete, or the player has enough for each of its tasks taken alone.</summary>
    public bool Ready => IsComplete || Tasks.TrueForAll(static task => PlayerItems.Current.CanRemoveItem(task));

    /// <summary>Whether all its items exist.</summary>
    public bool IsValid => Tasks.TrueForAll(static task => task.Data != null) && Rewards.TrueForAll(static reward => reward is null || reward.Data != null);

    /// <summary>A new list with the rewards that windows show.</summary>
    public List<QuestReward> ShownRewards => FindRewards(static reward => reward.IsShown);

    public static TaskPremadeID MakeComplexID(int id, int owner) => new(owner, (short)id);
    public static int GetOwnerID(TaskPremadeID id) => id.OwnerID;
    public static short GetQuestID(TaskPremadeID id) => id.ID;

    /// <param name="count">Left out, any amount will do.</param>
    public bool Asks(ItemData item, double? count = null) => Tasks.Exists(task => task.Data == item && (count == null || task.Count == count));

    /// <summary>The copy has tasks and rewards of its own, so that changing it never changes a designer's premade order.</summary>
    public QuestInfo Clone()
    {
        var copy = (QuestInfo)MemberwiseClone();
        copy.Tasks = Tasks.ConvertAll(static task => new QuestTask(task));
        copy.Rewards = Rewards.ConvertAll(static reward => reward is null ? null : new QuestReward(reward, reward.Visibility));
        return copy;
    }

    /// <summary>The matching rewards, one for each item. An order has two of the same if an item that it paid was replaced by another.</summary>
    public List<QuestReward> FindRewards(Predicate<QuestReward> condition)
    {
        var found = new List<QuestReward>(Rewards.Count);
        foreach (var reward in Rewards)
            if (reward is null || !condition(reward))
                continue;
            else if (found.FindIndex(other => other.id == reward.id) is var same and >= 0)
                found[same] = new(reward.id, found[same].Count + reward.Count, reward.Visibility);
            else
                found.Add(reward);
        return found;
    }

    /// <summary>Replaces the tasks at these positions by one unit of something that the generator may ask for.</summary>
    public void ReplaceInvalidTasks(List<int> invalidIndexes)
    {
        var offered = Owner.RequestList;
        foreach (var index in invalidIndexes)
        {
            var replaced = Tasks[index];
            ItemData drawn = null;
            for (var draw = 0; draw < MaxRepairDraws; draw++)
            {
                drawn = offered.FindRandom((Expression)null);
                if (drawn == null)
                    return;
                if (!Tasks.Exists(other => other.id != replaced.id && other.Data == drawn))
                    break;
            }
            replaced.Data = drawn;
            replaced.Count = 1;
        }
    }

    public virtual string GetLabel()
    {
        var label = $"Quest [{ID}:{ComplexID}]";
        if (Tasks.Count > 0)
            label += $" [ tasks: {string.Join(", ", Tasks.ConvertAll(static task => task.Name))} ]";
        if (Rewards.Count > 0)
            label += $" [ reward: {string.Join(", ", Rewards.FindAll(static reward => reward is not null).ConvertAll(static reward => reward.Name))} ]";
        return label;
    }

    public override string ToString()
    {
        var text = new StringBuilder($"Quest from {questGiver}\nTasks: \n");
        foreach (var task in Tasks)
            text.Append(task).Append('\n');
        text.Append("Reward: \n");
        foreach (var reward in Rewards)
            text.Append(reward).Append('\n');
        return text.ToString();
    }

    public virtual JsonObject Serialize()
    {
        var json = SerializeHead(ID >= 0);
        json["task"] = SerializeItems(Tasks);
        json["rew"] = SerializeItems(Rewards);
        return json;
    }

    /// <summary>Goods that no longer exist, or that lie above the player's level, are replaced by others.</summary>
    public virtual void Deserialize(JsonObject data)
    {
        ID = data.Get<short>("id", -1);
        OwnerID = data.Get("ow", -1);
        questGiver = data.Get<sbyte>("g", -1);
        State = data.Get("st", QuestState.Active);
        moment = data.Get<Moment>("tm", -1);
        IsBoosted = data.Get("x2", false);
        if (data.Get<JsonArray>("task") is { } tasks)
        {
            Tasks = tasks.ConvertAll(static task => new QuestTask(task as JsonObject));
            RepairTasks();
        }
        if (data.Get<JsonArray>("rew") is { } rewards)
            Rewards = rewards.ConvertAll(static reward => new QuestReward(reward as JsonObject));
    }

    /// <summary>Writes everything but the items.</summary>
    protected JsonObject SerializeHead(bool withID)
    {
        var json = new JsonObject();
        if (withID)
            json["id"] = ID;
        if (OwnerID >= 0)
            json["ow"] = OwnerID;
        if (questGiver >= 0)
            json["g"] = questGiver;
        json["st"] = state.ToString();
        if (time > Clocks.time)
            json["tm"] = time;
        if (IsBoosted)
            json["x2"] = true;
        return json;
    }

    protected static JsonArray SerializeItems(IEnumerable<Item> items)
    {
        var array = new JsonArray();
        foreach (var item in items)
            if (item is not null)
                array.Add(item.Serialize());
        return array;
    }

    void RepairTasks()
    {
        var generator = Owner;
        if (generator == null || Player.Active != Player.Current)
            return;
        var invalid = new List<int>();
        for (var i = 0; i < Tasks.Count; i++)
            if (Tasks[i].Data == null || (generator.RequestList.CheckItemLevels && Player.Current.level < Tasks[i].Data.Level))
                invalid.Add(i);
        if (invalid.Count == 0)
            return;
        EngineLog.Warning($"A saved order asks for goods that the player cannot get. They are replaced: {GetLabel()}");
        ReplaceInvalidTasks(invalid);
    }
}
