/*
 * Counts jobs that are started, or claims of finished products, in buildings of one type or
 * category. OnGenerate rolls the target into Obj, and OnQuestBegin subscribes to the one global
 * event that fits Job. The handlers pass the building to AddStep, which filters it through Counts,
 * raises Obj.Progress and completes the stage once Obj.Count is reached. Counting starts with the
 * quest and not with the stage, so OnStart has to check for a target that is met already.
 */
namespace Vantor.Game;

/// <summary>The objective to start jobs, or to collect all finished products, in the buildings of one type or category.</summary>
public class QuestLogicDoJob : QuestLogic<QuestLogicDoJob_Objective>
{
    public enum SelectionKind { ByCategory = 0, ByType = 1 }

    public enum JobKind { BeginJob = 0, CollectDrop = 1 }

    public SelectionKind QuestKind = SelectionKind.ByType;

    [Vantor.SDK.Category]
    public int Category = -1;

    [Description("the types of which one is picked")]
    public EntityDataList EntityList = new();

    [Description("whether started or collected jobs count")] public JobKind Job = JobKind.CollectDrop;

    [Description("whether a collection counts only during the building's bonus time")]
    public bool RequireBonusActive;

    [Description("added to the quest's reward for each job that it asks for")]
    public Item[] RewardPerAction = [];

    public override bool ShouldAbandon() => Obj is { Count: < 1 };

    public override Item[] GetBonusReward() => Obj == null ? null : RewardPerAction.TimesRoundedUp(Obj.Count);

    public override void Show()
    {
        if (Obj == null)
            return;
        // Counts reads Obj.EntityType when selecting by type, so the null check above has to come
        // first.
        var owned = PlayerEntities.Current.GetEntities(Counts);
        if (owned.Count > 0)
            GameCamera.Instance.ShowObject(Root, owned, true);
        else if (QuestKind == SelectionKind.ByType)
            ExItems.RequestShop(Obj.EntityType);
        else
            ShopWindow.Show(Category);
    }

    /// <summary>
    /// Returns null when there is nothing to report, otherwise one line per problem. Levels are
    /// compared only if the owning quest is known: an entity of level 7 is reported for a quest of
    /// level 5, one of level 5 is not.
    /// </summary>
    public override string GetObjectivesCorrect()
    {
        if (OwnerActions == null || QuestKind == SelectionKind.ByCategory)
            return null;
        if (EntityList.Count == 0)
            return "Entities are not specified!";
        var (problems, quest) = ("", OwnerActions.OwnerQuest);
        for (var i = EntityList.Count - 1; i >= 0; i--)
            if (EntityList[i] == null)
                problems += $"Entity at position {i} is not specified!\n";
            else if (quest != null && EntityList[i].Level > quest.Level)
                problems += $"Entity {EntityList[i].ObjectName} got level {EntityList[i].Level} while quest got level {quest.Level}\n";
        return problems.Length > 0 ? problems : null;
    }

    /// <summary>
    /// By type, the target grows with the buildings owned of the picked type. With Koef 0.5 and
    /// five of them, the share 2.5 is rounded up to 3 and a random 1 to 3 is added, so 4 to 6 jobs
    /// are asked for. A null pick leaves Obj as it was; the Count of a new Obj is then still 0, for
    /// which ShouldAbandon returns true.
    /// </summary>
    protected override void OnGenerate()
    {
        if (Obj == null)
            EngineLog.Error("Objective in DoJob is Null for " + ObjectName, this);
        else if (QuestKind == SelectionKind.ByCategory)
            Obj.Generate(Category);
        else
            Obj.Generate(FindCandidates().GetRandom());
    }

    /// <summary>
    /// Only one event is subscribed, because a job that is both started and collected would
    /// otherwise count twice.
    /// </summary>
    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        if (Job == JobKind.BeginJob)
            ComponentJobQueueData.OnGlobalProduceEnqueue += JobQueued;
        else
            ComponentJobQueueData.OnGlobalDropsClaimed += ProductsClaimed;
    }

    /// <summary>
    /// Steps made before the stage's turn are in Obj.Progress already, and no further event may
    /// come to trigger the check.
    /// </summary>
    protected override void OnStart() => CompleteIfMet();

    // The base does not end a stage that was met before its turn, so the handlers are removed here and not in OnEnd.
    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        // Removing a handler that was never added does nothing, so both are removed without
        // looking at Job.
        ComponentJobQueueData.OnGlobalProduceEnqueue -= JobQueued;
        ComponentJobQueueData.OnGlobalDropsClaimed -= ProductsClaimed;
    }

    protected override QuestActions.Objective GetObjectivesInfo()
    {
        if (Obj == null)
            return null;
        if (QuestKind == SelectionKind.ByType)
        {
            var typeName = Obj.EntityType == null ? "null" : Obj.EntityType.ObjectName;
            return MakeLine(typeName, typeName + "_info", Obj.EntityType);
        }
        // Designers write the texts of a category under its number.
        var category = Category.ToString(CultureInfo.InvariantCulture);
        return MakeLine(category, category + "_hint", EntityDatabase.GetWithCategory(Category).ToList().First());
    }

    QuestActions.Objective MakeLine(string nameKey, string hintKey, EntityData pictured) => new(this,
        Language.Get($"QuestDoJob_{Job}", nameKey.CapitalLocalize()), hintKey.Localize(), pictured == null ? null : pictured.Icon, Obj.Progress, Obj.Count);

    /// <summary>
    /// An entry qualifies if the player's level reaches its own or if the player owns such a
    /// building already. At level 4, an entry of level 6 is a candidate only when one stands on the
    /// map.
    /// </summary>
    List<EntityData> FindCandidates()
    {
        var candidates = new List<EntityData>();
        for (var i = EntityList.Count - 1; i >= 0; i--)
            if (EntityList[i] == null)
                EngineLog.Error("Entity for DoJob Quest is not specified! " + ObjectName, this);
            else if (Player.Current.level >= EntityList[i].Level || PlayerEntities.Current.GetEntity(EntityList[i]) != null)
                candidates.Add(EntityList[i]);
        return candidates;
    }

    /// <summary>
    /// Selecting by type needs a non-null Obj, which the callers check first. Entities without data
    /// do not count in either mode.
    /// </summary>
    bool Counts(EntityBase entity) =>
        entity.EntityData != null && (QuestKind == SelectionKind.ByType ? entity.EntityData == Obj.EntityType : entity.EntityData.Category == Category);

    void JobQueued(ComponentJobQueueData queue, EntityJob job) => AddStep(queue.Entity);

    void ProductsClaimed(ComponentJobQueueData queue)
    {
        if (!RequireBonusActive || queue.BonusActive)
            AddStep(queue.Entity);
    }

    /// <summary>
    /// One event is one step, however many products a claim brought. Progress is reported before
    /// completion, so listeners see the last step too.
    /// </summary>
    void AddStep(EntityBase entity)
    {
        if (Obj == null || !Counts(entity))
            return;
        Obj.Progress++;
        RaiseProgressUpdate();
        CompleteIfMet();
    }

    void CompleteIfMet()
    {
        if (Obj.Progress >= Obj.Count)
            Complete();
    }

    public class EntityDataList
    {
        public List<EntityData> List = [];

        public int Count => List.Count;

        public EntityData this[int index] => List[index];
    }
}
