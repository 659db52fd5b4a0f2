using System.ComponentModel;

namespace Vantor.Game;

/// <summary>The objective to remove certain entities, of those that stood on the map when the quest began.</summary>
public class QuestLogicDestroyObject : QuestLogic
{
    public enum SortType
    {
        ByEntity = 0,
        ByID = 1,
        ByCategory = 2,
    }

    [Description("the key of its text; that of its hint ends in _hint")]
    public string local = "QuestDestroyObject";

    [Description("how many must go; with ByID, all")]
    public int TargetsCount;

    [Description("what the data stands for")]
    public SortType Type;

    [TutorialActionSetTarget.TargetName, Description("names of entity types, ids of entities, or categories as 'category NAME'")]
    public int[] data = [0];

    List<EntityBase> targets = [];

    public int Progress { get; private set; }
    public bool IsById => Type == SortType.ByID;

    public override bool ShouldAbandon() => !IsById && TargetsCount < 1;

    public override void Show() => GameCamera.Instance.ShowObject(Root, targets.FindAll(static target => !target.IsDestroyed));

    public override JsonObject Serialize()
    {
        var record = base.Serialize();
        record["p"] = Progress;
        return record;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        Progress = _data.Get("p", 0);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        targets = FindTargets();
        if (IsById)
            TargetsCount = data.Length;
        EntityBase.OnEntityDestroy -= OnEntityDestroy;
        EntityBase.OnEntityDestroy += OnEntityDestroy;
    }

    protected override void OnStart()
    {
        if (Progress >= TargetsCount)
            Complete();
    }

    protected override void Unsubscribe()
    {
        EntityBase.OnEntityDestroy -= OnEntityDestroy;
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, Language.Get(local), Language.Get(local + "_hint"),
        FindTargets() is [var first, ..] ? first.EntityData.Icon : null, Progress, TargetsCount);

    List<EntityBase> FindTargets()
    {
        var found = new List<EntityBase>();
        TutorialActionSetTarget.GetTargets(found, (TutorialActionSetTarget.SortType)Type, data);
        return found;
    }

    void OnEntityDestroy(EntityBase entity, bool isClearing)
    {
        if (isClearing || !targets.Contains(entity))
            return;
        Progress++;
        OnStart();
    }
}
