/*
 * Counts removed obstacles towards the goal in Obj and completes the quest when it is reached.
 * OnQuestBegin subscribes to EntityGarbage.OnRemoved, each removal raises Progress, and OnStart
 * compares it with GarbageCount until Unsubscribe ends the counting.
 */
namespace Vantor.Game;

/// <summary>The objective to remove a number of obstacles of any kind.</summary>
public class QuestLogicClearGarbage : QuestLogic<QuestLogicClearGarbage_Objective>
{
    [Description("added to the quest's reward for each unit of cost; an obstacle costs 2")]
    public Item[] RewardPerClick = [];

    public override bool ShouldAbandon() => Obj != null && Obj.GarbageCount < Obj.MinAmount;

    public override int GetCost() => (Obj?.GarbageCount ?? 0) * 2;

    /// <summary>
    /// Each item is rounded up by itself: 3 obstacles cost 6, so a count of 0.25 gives 1.5 and pays
    /// 2.
    /// </summary>
    public override Item[] GetBonusReward() => Array.ConvertAll(RewardPerClick, item => new Item(item.Data, Math.Ceiling(item.Count * GetCost())));

    public override void Show() => GameCamera.Instance.ShowObject(Root, QuestLogicClearGarbage_Objective.FindGarbage());

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        EntityGarbage.OnRemoved -= OnRemoved;
        EntityGarbage.OnRemoved += OnRemoved;
    }

    protected override void OnStart()
    {
        // Runs after each removal too, and completes a quest whose goal is already met when it
        // starts.
        if (Obj.Progress >= Obj.GarbageCount)
            Complete();
    }

    protected override void Unsubscribe()
    {
        EntityGarbage.OnRemoved -= OnRemoved;
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() => Obj == null ? null : new(this, "QuestClearGarbage".Localize(),
        "QuestClearGarbage_hint".Localize(), Icons.basket_start.GetSprite(), Obj.Progress, Obj.GarbageCount);

    void OnRemoved(EntityGarbage garbage)
    {
        if (Obj == null)
            return;
        Obj.Progress++;
        RaiseProgressUpdate();
        OnStart();
    }
}
