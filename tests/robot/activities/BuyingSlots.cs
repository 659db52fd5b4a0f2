namespace Cloverfold.Tests;

/// <summary>Buys a job slot when a quest asks for one.</summary>
sealed class BuyingSlots : Activity
{
    public override Turns Turn => Turns.Side;

    public override bool Act()
    {
        if (Goals.Of<QuestLogicDoSlotsUpgrade>() is not [var (goal, _), ..]
            || Usable<EntityBusiness>(workshop => workshop.EntityData == goal.EntityType && !workshop.IsReady()) is not [var workshop, ..])
            return false;
        var slots = workshop.jobs.queueSlots;
        return workshop.jobs.SlotPrice(slots + 1) is > 0 and var price && Owned("gem") >= price && Try($"buys a slot for {workshop}", () =>
        {
            Hands.Tap(workshop);
            Hands.Tap(Hands.Opened<UIFactory>().TaskPanel.SceneObject.GetAllBelow<TaskItem>()[^1].SceneObject);
            return Hands.WaitUntil(() => workshop.jobs.queueSlots > slots, 2);
        });
    }
}
