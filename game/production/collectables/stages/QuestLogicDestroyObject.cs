/*
 * Counts how many of a fixed set of entities are destroyed while the quest runs. Listen takes the
 * set from the map and subscribes to the static EntityBase.OnEntityDestroy; from then on
 * OnEntityDestroy advances the progress for members of that set, until StopListening unsubscribes.
 * Entities placed later do not count.
 */
namespace Vantor.Game;

/// <summary>The objective to remove certain entities, of those that stood on the map when the quest began.</summary>
public class QuestLogicDestroyObject : QuestLogicCounted
{
    /// <summary>
    /// FindTargets casts this by number to TutorialActionSetTarget.SortType, so the values of both
    /// must stay in step.
    /// </summary>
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

    [TutorialActionSetTarget.TargetName, Description("names of entity types, of placed entities as in valley/home-yard/Barn, or of categories as in 'category NAME'")]
    public int[] data = [0];

    List<EntityBase> targets = [];

    public bool IsById => Type == SortType.ByID;

    /// <summary>
    /// With ByID each entry of data is one object, so TargetsCount is ignored.
    /// </summary>
    protected override int Goal => IsById ? data.Length : TargetsCount;

    public override bool ShouldAbandon() => !IsById && TargetsCount < 1;

    public override void Show() => GameCamera.Instance.ShowObject(Root, targets.FindAll(static target => !target.IsDestroyed));

    protected override void Listen()
    {
        // The search comes before the catch-up below, which reads targets.Count. With 3 ids, 1
        // object still standing and Progress 1, it advances by 3 - 1 - 1 = 1.
        targets = FindTargets();
        EntityBase.OnEntityDestroy += OnEntityDestroy;
        // What the player has removed before the quest began is done too, and could not be done again.
        if (IsById && Goal - targets.Count > Progress)
            Advance(Goal - targets.Count - Progress);
    }

    protected override void StopListening() => EntityBase.OnEntityDestroy -= OnEntityDestroy;

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, local.Localize(), (local + "_hint").Localize(),
        FindTargets() is [var first, ..] ? first.EntityData.Icon : null, Progress, Goal);

    List<EntityBase> FindTargets()
    {
        var found = new List<EntityBase>();
        TutorialActionSetTarget.GetTargets(found, (TutorialActionSetTarget.SortType)Type, data);
        return found;
    }

    void OnEntityDestroy(EntityBase entity, bool isClearing)
    {
        if (!isClearing && targets.Contains(entity))
            Advance();
    }
}
