namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Fills the orders of the post yard, and swaps one that has hung there for most of a day.</summary>
sealed class SendingTrucks : Activity
{
    readonly Patience patience = new(hours: 20);

    public override Turns Turn => Turns.Orders;

    static IEnumerable<QuestInfo> Orders => PostYard.Yard.Requests.Where(static order => order is { State: QuestState.Active } && order.time <= Clocks.time);

    public override void Ask(Needs needs)
    {
        foreach (var order in Orders)
            needs.Add(order.Tasks);
    }

    public override bool Act()
    {
        var yard = PostYard.Yard;
        var acted = yard.IsWaitTakeReward && PostYard.Truck.State.Value == CargoTransportController.States.UnloadAwait && Try("unloads the truck", () =>
        {
            Hands.Tap(yard);
            return Hands.WaitUntil(() => !yard.IsWaitTakeReward, 4);
        });
        var stale = patience.Stale([.. Orders], Describe);
        if (!yard.IsSomeRequestsComplete && Orders.Where(order => Needs.CanSpare(order.Tasks)).MaxBy(Stars) is { } best)
            return Press("Send", best) || acted;
        return (stale.Count > 0 && Press("Swap", stale[0])) || acted;
    }

    static string Describe(QuestInfo order) => string.Join(", ", order.Tasks.Select(static task => $"{task.Data.ObjectName} x{task.Count}"));

    static double Stars(QuestInfo order) => order.Rewards.Where(static reward => reward.id == Item.ExperienceID).Sum(static reward => reward.Count);

    bool Press(string button, QuestInfo order) => Try($"{button}: {Describe(order)}", () =>
    {
        var slot = Array.IndexOf(PostYard.Yard.Requests, order);
        Hands.Tap(PostYard.Yard);
        var window = Hands.Opened<UIOrdersInterface>();
        if (window.Selected != slot)
            Hands.Tap(window.SceneObject.GetAllBelow<UIOrderItem>().First(sheet => sheet.index == slot).SceneObject);
        Hands.Tap(button);
        return !Orders.Contains(order);
    });
}
