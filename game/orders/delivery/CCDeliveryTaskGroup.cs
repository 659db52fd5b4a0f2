namespace Vantor.Game;

/// <summary>Lets the player fill each order of a delivery building through a group of small orders, such as the crates of a boat.</summary>
public class CCDeliveryTaskGroup : CustomComponent, ILegacyCusomComponent
{
    [Stored, Description("each takes one order of the target that its key names")]
    TaskGroup[] groups = [];

    bool groupsInitialized;

    public TaskGroup[] Groups => groups;

    bool HasTargets => Owner is ITaskUserEx and IHaveDeliveryTarget;

    public void Init() => Init(Owner);

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        if (owner is not ITaskUserEx user)
            return;
        CalcGroups();
        user.OnGenerateTasks -= OnGenerateTasks;
        user.OnGenerateTasks += OnGenerateTasks;
    }

    public override void DeInit()
    {
        base.DeInit();
        if (Owner is not ITaskUserEx user)
            return;
        ReleaseGroups();
        groupsInitialized = false;
        user.OnGenerateTasks -= OnGenerateTasks;
    }

    /// <summary>Gives each group the first order of its target that no earlier group has. A group that has that order already stays as it is.</summary>
    public void CalcGroups()
    {
        if (!HasTargets)
            return;
        var user = (ITaskUserEx)Owner;
        var free = new List<QuestInfo>(user.GetTasks()).FindAll(request => KeyOf(request) != null);
        if (free.Count == 0)
            return;
        foreach (var group in groups)
        {
            if (free.Find(request => KeyOf(request) == group.Key) is not { } main)
                continue;
            free.Remove(main);
            if (group.Owner != null && group.MainTask == main)
                continue;
            group.DeInit();
            group.Init(user, main);
        }
        groupsInitialized = true;
    }

    public override void DeserializeData(object data)
    {
        // The data may replace the groups, and the old ones must not go on listening.
        ReleaseGroups();
        base.DeserializeData(data);
        CalcGroups();
    }

    public override JsonObject SerializeState()
    {
        var state = new JsonObject();
        for (var i = 0; i < groups.Length; i++)
            state[$"t{i}"] = groups[i].Serialize();
        return state;
    }

    public override void DeserializeState(JsonObject data) => RestoreGroups(i => groups[i].Deserialize(data.Get<JsonArray>($"t{i}")));

    public void DeserializeLegacy(string json)
    {
        var data = JsonObject.FromJson(json);
        RestoreGroups(i => groups[i].Deserialize(FindItems(i)));

        IEnumerable<JsonObject> FindItems(int group)
        {
            for (var position = 0; position < groups[group].GroupSize; position++)
                yield return data.Get<JsonObject>($"t{group}_{position}");
        }
    }

    void RestoreGroups(Action<int> restore)
    {
        if (!HasTargets)
            return;
        if (!groupsInitialized)
            CalcGroups();
        for (var i = 0; i < groups.Length; i++)
            restore(i);
    }

    string KeyOf(QuestInfo request) => ((IHaveDeliveryTarget)Owner).TargetOf(request)?.Name.Tag;

    void ReleaseGroups()
    {
        foreach (var group in groups)
            group.DeInit();
    }

    // A group whose order is still there keeps its members: the player may have filled some.
    void OnGenerateTasks(object sender)
    {
        var requests = ((ITaskUserEx)Owner).GetTasks();
        foreach (var group in groups)
            if (group.MainTask == null || !requests.Contains(group.MainTask))
                group.DeInit();
        CalcGroups();
    }
}
