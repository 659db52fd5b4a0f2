namespace Vantor.Game;

/// <summary>
/// A walking character that holds orders for the player. Derived classes decide when it walks and when it gets an order. Its view is lent
/// by a pool.
/// </summary>
public class EntityNPC : EntityBase, ITaskUser, IOnRequestCompleteController
{
    const string PoolName = "Mobs";

    protected static Action<EntityNPC, QuestInfo> onQuestRemind;

    protected Action<EntityNPC> onArrived;

    /// <summary>Null while it has no view.</summary>
    protected Unit unit;

    List<QuestInfo> quests = [];
    bool onStopApplied, hasComplained;

    public static event Action<EntityNPC> OnNPCCreate, OnNPCDestroy, OnGlobalArrived;

    /// <summary>Raised with the character's new first order, which may be null.</summary>
    public static event Action<EntityNPC, QuestInfo> OnGlobalQuestChanged;

    /// <inheritdoc cref="OnQuestComplete"/>
    public static event Action<EntityNPC, QuestInfo, bool> OnGlobalQuestComplete;

    /// <summary>Raised when a character wants its order to be shown.</summary>
    public static event Action<EntityNPC, QuestInfo> OnQuestRemind { add => onQuestRemind += value; remove => onQuestRemind -= value; }

    /// <summary>Raised when an order ends: with true when it was served, with false when it was refused.</summary>
    public event Action<EntityNPC, QuestInfo, bool> OnQuestComplete;

    public event Action<EntityNPC> OnArrived { add => onArrived += value; remove => onArrived -= value; }

    /// <summary>Raised after every end of an order, also a refusal.</summary>
    public event Action<DataAsset, QuestInfo> OnRequestComplete;

    public ComponentMapObjectData map { get; set; }

    /// <summary>Its first order, or null. Setting it changes nothing while it holds several.</summary>
    public QuestInfo Quest
    {
        get => quests.Count > 0 ? quests[0] : null;
        set
        {
            if (value == Quest)
                return;
            if (quests.Count < 2)
            {
                quests.Clear();
                if (value != null)
                    quests.Add(value);
            }
            OnGlobalQuestChanged?.Invoke(this, Quest);
        }
    }

    public List<QuestInfo> Quests
    {
        get => quests;
        set
        {
            if (value == quests)
                return;
            quests = value;
            OnGlobalQuestChanged?.Invoke(this, Quest);
        }
    }

    /// <summary>Whether it holds an order that asks for something.</summary>
    public bool HasWish => Quest is { Tasks.Count: > 0 };

    /// <summary>Whether the generator of its order can ask for other goods, so that a swap changes something.</summary>
    public bool KnowsOtherWishes => Quest?.Owner is var generator && generator != null && generator.RequestList.GetItems().Exists(item => !Quest.Asks(item));

    public virtual bool IsWaitingForQuest => quests.Count > 0 && CurrentEntityState == EntityState.QUEST;
    public virtual bool CanMove => CurrentEntityState is not (EntityState.IDLE or EntityState.STATIC);

    protected Tasks TaskModule => Player.Tasks();

    public virtual TaskData GetTaskGenerator() => null;
    public virtual IList<QuestInfo> GetTasks() => quests;

    public override void Init()
    {
        base.Init();
        map = GetData<ComponentMapObjectData>();
        (map.IsDynamic, map.IsDraggable) = (true, false);
        OnNPCCreate?.Invoke(this);
        OnQuestComplete += (npc, quest, isComplete) =>
        {
            OnGlobalQuestComplete?.Invoke(npc, quest, isComplete);
            SendRequestComplete(npc, quest, isComplete);
        };
        OnArrived += static npc => OnGlobalArrived?.Invoke(npc);
    }

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        if (IsDestroyed)
            return;
        if (!isClearing)
            foreach (var quest in quests.ToArray())
                TryRejectQuest(quest);
        OnNPCDestroy?.Invoke(this);
        base.Destroy(isClearing, removeViewObject);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["qsts"] = new JsonArray(quests.ConvertAll(static quest => (object)quest.Serialize()));
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        if (_data.Get<JsonArray>("qsts") is { } saved)
            foreach (var record in saved)
                quests.Add(TaskModule.AddQuest((JsonObject)record));
        else if (_data.Get<JsonObject>("qst") is { } single)
            Quest = TaskModule.AddQuest(single);
        base.Deserialize(_data);
    }

    /// <param name="quest">Null asks the character to make an order itself.</param>
    public virtual void GiveQuest(QuestInfo quest) { }

    public bool TryCompleteQuest() => TryCompleteQuest(Quest);

    /// <summary>Pays the rewards. It takes no goods: the caller has the player pay them first.</summary>
    public bool TryCompleteQuest(QuestInfo quest)
    {
        if (!TaskModule.QuestComplete(quest))
            return false;
        PayRewards(quest);
        CompleteQuest(quest, false);
        OnQuestComplete?.Invoke(this, quest, true);
        return true;
    }

    public virtual bool TryRejectQuest() => TryRejectQuest(Quest);

    public bool TryRejectQuest(QuestInfo quest)
    {
        if (quest == null)
            return false;
        CancelQuest(quest);
        CompleteQuest(quest, true);
        OnQuestComplete?.Invoke(this, quest, false);
        return true;
    }

    public virtual bool TryReplaceQuest() => TryReplaceQuest(Quest);

    /// <summary>Swaps an order for one that asks for other goods, if its generator knows any.</summary>
    public virtual bool TryReplaceQuest(QuestInfo quest)
    {
        var index = quests.IndexOf(quest);
        if (index < 0 || !quest.IsSkipable
            || TaskModule.AddQuestUnlike(quest.Owner, [.. TaskModule.GetQuests(quest.Owner), quest]) is not { } replacement)
            return false;
        CancelQuest(quest);
        quests[index] = replacement;
        OnGlobalQuestChanged?.Invoke(this, replacement);
        return true;
    }

    public void CancelQuest() => CancelQuest(Quest);

    /// <summary>Withdraws the order from the task module. The character still holds it.</summary>
    public void CancelQuest(QuestInfo quest) => TaskModule.QuestCancel(quest);

    public void CompleteQuest(bool isCanceled) => CompleteQuest(Quest, isCanceled);

    /// <summary>The character lets go of an order. Derived classes add their reaction.</summary>
    public virtual void CompleteQuest(QuestInfo quest, bool isCanceled)
    {
        if (quest != null && !isCanceled)
            quest.State = QuestState.Complete;
        quests.Remove(quest);
    }

    public void SendRequestComplete(EntityBase entity, QuestInfo quest, bool isComplete) => OnRequestComplete?.Invoke(entity, quest);

    public virtual void StartMoving()
    {
        if (unit != null && !unit.IsMoving && CanMove && Quest != null && ViewObject != null)
            onQuestRemind?.Invoke(this, Quest);
    }

    public virtual void StopMoving()
    {
        if (unit != null)
            unit.Stop();
    }

    public virtual void OnStop(Unit stopped)
    {
        if (IsWaitingForQuest && stopped != null)
            onQuestRemind?.Invoke(this, Quest);
    }

    public virtual void OnMoveStop(Unit stopped) { }
    public virtual void PlayHello() { }

    public override SceneObject ViewObjectInstantiate(EntityData data)
    {
        if (data.prefab == null)
            return null;
        var pool = Pools.Find(PoolName);
        if (pool == null)
            pool = Pools.Create(PoolName, reparent: true);
        var made = pool.Spawn(data.prefab, ViewObjectPosition);
        unit = made.Get<Unit>();
        if (unit == null)
            unit = made.Add<TownUnit>();
        return made;
    }

    public override void ViewObjectDestructor()
    {
        if (ViewObject == null)
            return;
        var (pool, lent) = (Pools.Find(PoolName), ViewGameObject);
        unit = null;
        // The map object of a destroyed entity is destroyed with it, so that view cannot be used again.
        if (IsDestroyed || pool == null || !pool.IsSpawned(lent))
        {
            base.ViewObjectDestructor();
            return;
        }
        // The next character in this view must not answer for the wishes of this one.
        if (BubbleNode is var node && node != null)
        {
            node.SetHidden(true);
            node.GroupRemoveAll();
        }
        if (map.mapObject != null)
            map.mapObject.Release();
        map.mapObject = null;
        ViewObject.Entity = null;
        pool.Despawn(lent);
    }

    public override void OnViewEnable()
    {
        base.OnViewEnable();
        if (BubbleNode != null)
            BubbleNode.UpdateHidden();
        ListenToUnit(true);
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        ListenToUnit(false);
    }

    /// <summary>Sets whether the unit's stops reach <see cref="OnStop"/> and <see cref="OnMoveStop"/>.</summary>
    protected void ListenToUnit(bool listens)
    {
        onStopApplied = listens && unit != null;
        if (unit == null)
            return;
        unit.OnStop -= ForwardStop;
        unit.OnMoveStop -= OnMoveStop;
        if (!listens)
            return;
        unit.OnStop += ForwardStop;
        unit.OnMoveStop += OnMoveStop;
    }

    /// <summary>Logs only its first problem.</summary>
    protected void Complain(string problem)
    {
        if (!hasComplained)
            EngineLog.Warning($"The character {name} {problem}.", this);
        hasComplained = true;
    }

    protected void PayRewards(QuestInfo quest)
    {
        foreach (var reward in quest.Rewards)
            if (reward is not null)
                PlayerItems.Get(Player).AddItem(reward, ViewGameObject, ProcessMethod.NoCheck,
                    reward.Visibility == QuestRewardVisibility.Mystery ? DisplayType.Drop : DisplayType.Normal);
    }

    // A unit keeps a handler that is removed while its stop event is raised, which is when a character that has left gives its view back.
    void ForwardStop(Unit stopped)
    {
        if (onStopApplied && stopped == unit)
            OnStop(stopped);
    }
}
