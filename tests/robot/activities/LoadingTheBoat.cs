namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Fills the crates of the boat, and takes the gifts that it brings.</summary>
sealed class LoadingTheBoat : Activity
{
    public override Turns Turn => Turns.Orders;

    static bool IsMoored => IsUsable(Voyages.Boat) && !Voyages.Boat.IsTimerInProgress && Voyages.Boat.GetViewComponentInChildren<CargoTransportController>() is { IsInPark.Value: true };

    public override void Ask(Needs needs) => Voyages.Cargo.OpenTasks.ForEach(crate => needs.Add(crate.Tasks));

    public override bool Act()
    {
        if (!IsMoored)
            return false;
        if (Voyages.Boat.IsWaitTakeReward)
            return Try("unloads the boat", () =>
            {
                Hands.Tap(Voyages.Boat);
                Hands.Tap("Back/Take");
                return Hands.WaitUntil(static () => !Voyages.Boat.IsWaitTakeReward, 3);
            });
        return Voyages.Cargo.OpenTasks.Find(crate => Needs.CanSpare(crate.Tasks)) is { } ready && Try($"loads {ready.Tasks.First()}", () =>
        {
            Hands.Tap(Voyages.Boat);
            var cell = Hands.Opened<UIDeliveryTaskGroupsWindow>().SceneObject.GetAllBelow<UIDeliveryTask>().First(one => one.GetQuestData() == ready);
            Hands.Tap(cell.Transform.Find("Load").SceneObject);
            return ready.State != QuestState.Active;
        });
    }
}
