namespace Cloverfold.Tests;

/// <summary>Takes every step in the rooms of Clover House that it can pay, and keeps the look that the brush gives.</summary>
sealed class Renovating : Activity
{
    static IEnumerable<IRoom> Rooms => InteriorController.Current.Rooms.Values;

    /// <summary>Clovers cannot be made, so the farm makes the other goods of a step once there are enough of them.</summary>
    public override void Ask(Needs needs)
    {
        foreach (var room in Rooms)
            if (room.GetNextSteps() is [{ price: [var clovers, .. var goods] }, ..] && CanPay([clovers]))
                needs.Add(goods);
    }

    public override bool Act()
    {
        if (InteriorController.Current.GetRoomWithCompletableAction(null) is not { } room || Usable<EntityBase>(IsHouse) is not [var house, ..])
            return false;
        var steps = room.GetNextSteps();
        var index = steps.FindIndex(step => Needs.CanSpare(step.price));
        return index >= 0 && Try($"renews the {steps[index].name} of the {room.Data.ObjectName}", () =>
        {
            Hands.Tap(house);
            Hands.Tap("Enter");
            Hands.WaitUntil(() => CloverHouse.Bubbles.Count == steps.Count, 3);
            Hands.WaitForCurtain();
            Play.Wait(Hands.Pause);
            ScrollTo(CloverHouse.Bubbles[index]);
            Hands.Tap(CloverHouse.Bubbles[index]);
            Hands.WaitUntil(static () => CloverHouse.Brush != null, 3);
            Play.Wait(Hands.Pause);
            Hands.Drag(SimulatedPlayer.PlaceOf(CloverHouse.Brush), Play.PlaceOf("Step/Circle"));
            Play.Wait(Hands.Pause);
            Hands.Tap("Confirm");
            return room.StepComplete(steps[index]);
        });
    }

    static bool IsHouse(EntityBase entity) => entity.EntityData.ObjectName == "clover-house";

    /// <summary>In a wide room the bubble may lie beside the screen.</summary>
    static void ScrollTo(SceneObject bubble)
    {
        var middle = new Vector2(GameLoop.ScreenSize.X / 2, 40);
        var offset = SimulatedPlayer.PlaceOf(bubble).X - middle.X;
        if (Math.Abs(offset) < middle.X - 60)
            return;
        var reach = new Vector2(Math.Sign(offset) * middle.X * 0.6f, 0);
        Hands.Drag(middle + reach, middle - reach);
        Play.Wait(Hands.Pause);
    }
}
