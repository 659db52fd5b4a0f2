namespace Vantor.Game;

/// <summary>Shows over a tent how long the work below it still takes.</summary>
static class TentCountdown
{
    const string BubbleKey = "tent countdown";

    // The group that waits for a tap is made before there is anything in it, and must not hide the countdown.
    const int Priority = 1;

    /// <summary>The height of a tent as a share of its width.</summary>
    const float TentShare = 0.75f;

    /// <summary>How far over the tent the countdown stands, in cells. The tent's flag has room below, and the arrow of a quest above.</summary>
    const float Gap = 0.6f;

    /// <param name="endTime">The second of the clock at which the work ends; one that has passed removes the countdown.</param>
    public static void Show(EntityBase building, Func<long> endTime)
    {
        if (endTime() <= Clocks.time)
            Hide(building);
        else if (building.BubbleNode is var node && node != null && node.GroupAdd(BubbleKey, Priority).AddPrefab<BubbleTimer>() is { } timer)
        {
            timer.Init(endTime);
            // The node stands over the building, which may be much higher or lower than its tent.
            var size = building.Size;
            timer.Owner.Offset = new(0, (size.X + size.Z) / 2 * TentShare + Gap - size.Y, 0);
            // The tent itself may wait until the player is free.
            timer.OnEnd += () => Hide(building);
        }
    }

    public static void Hide(EntityBase building)
    {
        if (building.BubbleNode is var node && node != null)
            node.GroupRemove(BubbleKey);
    }
}
