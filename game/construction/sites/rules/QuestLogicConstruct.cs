/*
 * Counts the player's buildings of one type, or of any type, and completes the quest once the
 * count reaches RequiredCount. OnQuestBegin subscribes to static entity events, fixes the starting
 * count if only new buildings matter, and works out the first progress; OnStart then completes a
 * quest that is already met. Later events lead to OnEntitiesUpdated, which recounts the owned
 * entities instead of adding one, so a repeated event does no harm. Unsubscribe has to detach the
 * handlers, because static events would otherwise keep calling this quest.
 */
namespace Vantor.Game;

/// <summary>The objective to own, or to add, a number of finished buildings. It counts every way of building and every construction site.</summary>
public class QuestLogicConstruct : QuestLogic
{
    const string TagBuild = "quest_build", TagRepair = "QuestRepairEntity";

    [Description("left out, any building")]
    public EntityData EntityType;

    public int RequiredCount = 1;

    [StoredAs("instantComplete"), Description("those that the player owned when the quest began count too")]
    public bool IsAbsoluteCount = true;

    [Description("unfinished buildings count too")]
    public bool IncludeIncomplete;

    /// <summary>
    /// An initialProgress of -1 means that no starting count was taken; 0 is a real one, of a
    /// player who owned none.
    /// </summary>
    int progress, initialProgress = -1;

    /// <summary>
    /// Entities for which BuildingWork.Of gives null are skipped, so the result is null when no
    /// unfinished building has work to show.
    /// </summary>
    public override ITimer Work => GetOwned().FindAll(entity => !entity.isComplete).ConvertAll(BuildingWork.Of).Find(static work => work != null);

    public override void Show()
    {
        // When unfinished buildings count too, finishing one would not raise the progress, so the
        // player is sent to the shop.
        var unfinished = IncludeIncomplete ? null : ExItems.FindUnfinished(EntityType);
        if (unfinished != null)
            GameCamera.Instance.ShowObject(Root, unfinished);
        else
            ShopWindow.Show(EntityType);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (initialProgress >= 0)
            data["s"] = initialProgress;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        // A missing key becomes -1. The value has to be back before OnQuestBegin, which would
        // otherwise take a new starting count and lose the progress made so far.
        initialProgress = _data.Get("s", -1);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        // Detaching first keeps each handler attached once, even if the quest begins again on the
        // same object.
        StopListening();
        EntityBase.OnComplete += OnEntitiesUpdated;
        EntityBase.OnEntityCreate += OnEntityCreated;
        EntityBase.OnTemporaryFlagChanged += OnTemporaryChanged;
        if (IncludeIncomplete)
            ConstructionSiteBuildingController.OnStartBuild += OnEntitiesUpdated;
        // With 2 buildings owned at the start and RequiredCount 3, the starting count is 2 and the
        // quest needs 5 in all. A restored count is kept.
        if (!IsAbsoluteCount && initialProgress < 0)
            initialProgress = GetFilteredEntityCount(IncludeIncomplete);
        progress = CalculateProgress();
    }

    protected override void OnStart()
    {
        if (progress >= RequiredCount)
            Complete();
    }

    protected override void Unsubscribe()
    {
        StopListening();
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() =>
        new(this, GetObjective(), EntityType == null ? null : EntityType.Icon, progress, RequiredCount);

    protected override string Autoname() => $": {(EntityType == null ? "null" : EntityType.ObjectName)} x {(IsAbsoluteCount ? "" : "+")}{RequiredCount}";

    string GetObjective()
    {
        // With an absolute count of 3 required, 2 finished and 1 unfinished, progress is 2 but the
        // full count is 3, so the text asks for a repair and not for a new building.
        var onlyRepairsRemain = !IncludeIncomplete && progress < RequiredCount && GetFilteredEntityCount(true) >= RequiredCount;
        return Language.Get(onlyRepairsRemain ? TagRepair : TagBuild, EntityType == null ? "" : EntityType.ObjectName.CapitalLocalize());
    }

    // A building that the player is still placing is not paid for.
    List<EntityBase> GetOwned() => PlayerEntities.Current.GetEntities(entity => Matches(entity) && !entity.IsTemporary);

    bool Matches(EntityBase entity) => EntityType == null || entity.EntityData == EntityType;

    int GetFilteredEntityCount(bool includeIncomplete) => GetOwned().FindAll(entity => includeIncomplete || entity.isComplete).Count;

    /// <summary>
    /// The inner Max reads -1 as nothing to subtract. The outer one stops at 0 when buildings were
    /// lost: a starting count of 2 with 1 left gives 0, not -1.
    /// </summary>
    int CalculateProgress() => Math.Max(GetFilteredEntityCount(IncludeIncomplete) - Math.Max(initialProgress, 0), 0);

    void StopListening()
    {
        EntityBase.OnComplete -= OnEntitiesUpdated;
        EntityBase.OnEntityCreate -= OnEntityCreated;
        EntityBase.OnTemporaryFlagChanged -= OnTemporaryChanged;
        ConstructionSiteBuildingController.OnStartBuild -= OnEntitiesUpdated;
    }

    /// <summary>
    /// GetOwned leaves out temporary entities, so a change of the flag can change the count without
    /// any other event.
    /// </summary>
    void OnTemporaryChanged(EntityBase entity, bool isTemporary) => OnEntityCreated(entity);

    void OnEntityCreated(EntityBase entity)
    {
        // An unfinished entity is left to OnComplete, or to OnStartBuild when unfinished ones
        // count.
        if (entity.isComplete)
            OnEntitiesUpdated(entity);
    }

    void OnEntitiesUpdated(EntityBase entity)
    {
        // A load creates every entity as complete, and only then reads whether it is.
        if (!Matches(entity) || !entity.Player.IsLoaded)
            return;
        var previous = progress;
        progress = CalculateProgress();
        if (progress != previous)
            RaiseProgressUpdate();
        if (progress >= RequiredCount)
            Complete();
    }
}
