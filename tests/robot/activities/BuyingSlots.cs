namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Buys a job slot when a quest asks for one, and with spare gems for the workshop that has the fewest.</summary>
sealed class BuyingSlots : Activity
{
    const int Savings = 45;

    public override bool Act()
    {
        var asked = Goals.Of<QuestLogicDoSlotsUpgrade>() is [var (goal, _), ..] ? goal.EntityType : null;
        var workshop = Usable<EntityBusiness>(one => (asked == null || one.EntityData == asked) && !one.IsReady()).MinBy(static one => one.jobs.queueSlots);
        if (workshop == null)
            return false;
        var slots = workshop.jobs.queueSlots;
        return workshop.jobs.SlotPrice(slots + 1) is > 0 and var price && Owned("gem") >= price + (asked == null ? Savings : 0) && Try($"buys a slot for {workshop}", () =>
        {
            Hands.Tap(workshop);
            Hands.Tap(Hands.Opened<UIFactory>().TaskPanel.SceneObject.GetAllBelow<TaskItem>()[^1].SceneObject);
            Hands.Confirm();
            return Hands.WaitUntil(() => workshop.jobs.queueSlots > slots, 2);
        });
    }
}
