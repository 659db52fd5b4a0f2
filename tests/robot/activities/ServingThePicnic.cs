namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Serves the dishes of the picnic table that are to spare, and takes the pay when Otto is back.</summary>
sealed class ServingThePicnic : Activity
{
    public override void Ask(Needs needs)
    {
        if (Valley.All("picnic-table") is [EntityDelivery table] && IsUsable(table) && Array.Find(table.Requests, static dish => dish is { State: QuestState.Active }) is { } next)
            needs.Add(next.Tasks);
    }

    public override bool Act()
    {
        if (Valley.All("picnic-table") is not [EntityDelivery table] || !IsUsable(table))
            return false;
        if (table.IsWaitTakeReward)
            return Try("takes the picnic's pay", () =>
            {
                Hands.Tap(table);
                return !table.IsWaitTakeReward;
            });
        return Array.Find(table.Requests, dish => dish is { State: QuestState.Active } && Needs.CanSpare(dish.Tasks)) is { } ready && Try($"serves {ready.Tasks[0]}", () =>
        {
            var hamper = table.GetViewComponentsInChildren<TaskChestViewController>().First(one => one.Task == ready).Transform;
            Hands.TapOnMap(hamper.Position + hamper.Up * 0.6f);
            return ready.State != QuestState.Active;
        });
    }
}
