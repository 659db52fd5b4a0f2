namespace Vantor.Game;

/// <summary>The objective to buy job slots for buildings of a type. It is also met when the building has all its slots.</summary>
public class QuestLogicDoSlotsUpgrade : QuestLogic
{
    [Stored] EntityData _entityType;

    [Stored, Description("the number of slots to buy")]
    int _amount = 1;

    int currentCount;

    public EntityData EntityType => _entityType;

    /// <summary>Returns the job queue of the player's first building of the type, or null.</summary>
    public ComponentJobQueueData FindBusiness()
    {
        if (PlayerEntities.Current.GetEntity(_entityType) is var entity && entity == null)
            return null;
        var job = entity.GetData<ComponentJobQueueData>();
        if (job != null && job.queueSlotsMax > 0)
            return job;
        EngineLog.Error($"Not valid entity type {_entityType}. There is no slots for upgrade");
        return null;
    }

    public bool IsUpdateComplete(ComponentJobQueueData job) => currentCount >= _amount || (job != null && job.queueSlots >= job.queueSlotsMax);

    public override void Show()
    {
        if (_entityType != null)
            GameCamera.Instance.ShowObject(this, _entityType);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["a"] = currentCount;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        currentCount = _data.Get("a", _data.Get("slUp", false) ? _amount : 0);
    }

    protected override void OnQuestBegin()
    {
        ComponentJobQueueData.OnGlobalQueueUpdate -= OnQueueUpdate;
        ComponentJobQueueData.OnGlobalQueueUpdate += OnQueueUpdate;
    }

    protected override void OnStart()
    {
        if (IsUpdateComplete(FindBusiness()))
            Complete();
    }

    protected override void Unsubscribe()
    {
        ComponentJobQueueData.OnGlobalQueueUpdate -= OnQueueUpdate;
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo()
    {
        var text = Language.Get(useCustomDescription ? customDescription : "description_carpenter", LocalizedArgs());
        return new(this, text, _entityType == null ? null : _entityType.Icon, currentCount, _amount);
    }

    void OnQueueUpdate(ComponentJobQueueData queue)
    {
        // Slots that are restored by a load were not bought now.
        if (queue.Entity.EntityData != _entityType || !queue.Entity.Player.IsLoaded)
            return;
        currentCount++;
        RaiseProgressUpdate();
        if (IsUpdateComplete(queue))
            Complete();
    }
}
