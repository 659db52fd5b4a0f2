namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Fills the crates of the boat, swaps one that stays empty for more than a day, and takes the gifts that it brings.</summary>
sealed class LoadingTheBoat : Activity
{
    readonly Patience patience = new(hours: 30);

    public override Turns Turn => Turns.Orders;

    static bool IsMoored => IsUsable(Voyages.Boat) && !Voyages.Boat.IsTimerInProgress && Voyages.Boat.GetViewComponentInChildren<CargoTransportController>() is { IsInPark.Value: true };

    static bool IsAsked => Goals.Ask<QuestLogicQuestsComplete>(static goal => goal.Type == Voyages.Boat.GetTaskGenerator().ID);

    public override void Ask(Needs needs)
    {
        var goods = Voyages.Cargo.OpenTasks.SelectMany(static crate => crate.Tasks);
        if (IsAsked)
            needs.Reserve(goods);
        else
            needs.Add(goods);
    }

    public override bool Act()
    {
        if (!IsMoored)
            return false;
        if (Voyages.Boat.IsWaitTakeReward)
            return Robot.MakeRoom(Voyages.Boat.Requests[0].Rewards.ConvertAll(static gift => new Item(gift.Data, gift.Count))) && Try("unloads the boat", () =>
            {
                Hands.Tap(Voyages.Boat);
                Hands.Tap("Back/Take");
                return Hands.WaitUntil(static () => !Voyages.Boat.IsWaitTakeReward, 3);
            });
        var crates = Voyages.Cargo.OpenTasks;
        if (crates.Find(crate => IsAsked ? CanPay(crate.Tasks) : Needs.CanSpare(crate.Tasks)) is { } ready)
            return Press("Load", ready);
        return patience.Stale(crates, Describe) is [var stale, ..] && Press("Swap", stale);
    }

    static string Describe(QuestInfo crate) => crate.Tasks[0].ToString();

    bool Press(string button, QuestInfo crate) => Try($"{button} crate: {Describe(crate)}", () =>
    {
        var goods = Describe(crate);
        Hands.Tap(Voyages.Boat);
        var cell = Hands.Opened<UIDeliveryTaskGroupsWindow>().SceneObject.GetAllBelow<UIDeliveryTask>().First(one => one.GetQuestData() == crate);
        Hands.Tap(cell.Transform.Find(button).SceneObject);
        return !Voyages.Cargo.OpenTasks.Exists(open => open == crate && Describe(open) == goods);
    });
}
