/*
 * Turns room events into statistics by subscribing static handlers to InteriorController. The
 * handlers keep no state and are not removed here, so SubscribeEvents must run once: a second run
 * would report each event twice.
 */
namespace Vantor.Game.Interior;

/// <summary>Reports picks, unlocks, first visits and rewards of the rooms to the statistics.</summary>
public static class AdEvents
{
    static readonly StatEvent[] gifts = [StatEvent.ROOM_GIFT_1, StatEvent.ROOM_GIFT_2, StatEvent.ROOM_GIFT_3];

    [AtStart(StartPhase.AfterFirstScene)]
    public static void SubscribeEvents()
    {
        InteriorController.OnVariantPicked += static (room, item, variant) =>
            Statistics.SetEvent(StatEvent.ROOM_PICK, $"{room.Data.ObjectName}_{item}_{variant}");
        InteriorController.OnVariantUnlocked += static (room, item, variant, type) =>
            Statistics.SetEvent(StatEvent.ROOM_UNLOCK, $"{room.Data.ObjectName}_{item}_{variant}_{type}");
        InteriorController.OnRoomFirstOpen += static room => Statistics.SetEvent(StatEvent.ROOM_OPEN_FIRST, room.Data.ObjectName);
        InteriorController.OnRoomCollectReward += OnReward;
    }

    static void OnReward(IRoom room, Item[] items, Action onCollected, int number)
    {
        // Rewards count from 1, so number 3 reports gifts[2]. A number outside the array, such as
        // 0 or 4, reports nothing.
        if (number >= 1 && number <= gifts.Length)
            Statistics.SetEvent(gifts[number - 1], room.Data.ObjectName);
    }
}
