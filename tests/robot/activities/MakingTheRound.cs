namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Sends the blue van to a door whose goods are to spare, and takes the pay when it is back.</summary>
sealed class MakingTheRound : Activity
{
    public override bool Act()
    {
        var round = Voyages.Round;
        if (!IsUsable(round))
            return false;
        if (Array.Find(round.Requests, static order => order is { IsComplete: true }) is { } paid)
            return Press("Take", paid);
        return round.IsWaitAnyRequests && Array.Find(round.Requests, order => order is { State: QuestState.Active } && Needs.CanSpare(order.Tasks)) is { } ready
            && Press("Send", ready);
    }

    bool Press(string button, QuestInfo order) => Try($"{button}: {order.Owner}", () =>
    {
        var before = order.State;
        Hands.Tap(Voyages.Round);
        var window = Hands.Opened<UICityDelivery>().SceneObject;
        Hands.WaitUntil(() => window.GetAllBelow<DeliveryTargetPinPoint>().Count == Voyages.Round.Requests.Length);
        Play.Wait(Hands.Pause);
        Hands.Tap(window.GetAllBelow<DeliveryTargetPinPoint>().First(pin => pin.Observer.Quest == order).SceneObject);
        Hands.Tap(button);
        return order.State != before;
    });
}
