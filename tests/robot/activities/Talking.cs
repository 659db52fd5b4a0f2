namespace Cloverfold.Tests;

/// <summary>Taps a person in the valley whom a quest asks the player to talk to, and listens.</summary>
sealed class Talking : Activity
{
    public override Turns Turn => Turns.Rewards;

    public override bool Act() =>
        Goals.Of<QuestLogicEvent>().Find(static open => !open.Goal.IsRequestingItem && open.Goal.CanGoComplete).Goal is { } goal
        && Try($"talks to {goal.Event.ObjectName}", () =>
        {
            Hands.TapOnMap(goal.Event.Transform.Position + new Vector3(0, 0.5f, 0));
            for (var lines = 0; lines < 40 && goal != null && goal.Event.IsActive; lines++)
                Hands.Tap(new Vector2(Pointer.ScreenSize.X / 2, 100));
            return goal == null || goal.IsComplete;
        });
}
