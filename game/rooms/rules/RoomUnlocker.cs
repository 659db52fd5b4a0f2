/*
 * Watches the conditions of its pairs from the moment the current player's data is loaded until
 * the component is destroyed. Any condition that reports itself unlocked leads to Refresh, which
 * checks all pairs again.
 */
namespace Vantor.Game;

/// <summary>Opens rooms when their unlock conditions are met.</summary>
public class RoomUnlocker : SceneComponent
{
    [Stored] Pair[] pairs = [];

    bool isWatching;

    /// <summary>
    /// Opens rooms and does not close them: a condition that is not met leaves IsUnlock as it was.
    /// Pairs without a condition or a known room are passed over.
    /// </summary>
    public void Refresh()
    {
        foreach (var pair in pairs)
            if (pair.Condition != null && InteriorController.Current.GetRoomByRoomData(pair.Room) is { } room && pair.Condition.IsUnlocked(false))
                room.IsUnlock = true;
    }

    protected override void WhenCreated() => Player.OnLoadFinished += OnLoadFinished;

    protected override void WhenDestroyed()
    {
        Player.OnLoadFinished -= OnLoadFinished;
        StopWatching();
    }

    void OnLoadFinished(Player player, bool isFirstLoad)
    {
        if (!player.IsCurrent)
            return;
        // A second load would otherwise add Refresh to the same conditions again.
        StopWatching();
        isWatching = true;
        foreach (var pair in pairs)
        {
            if (pair.Condition == null)
                continue;
            pair.Condition.Init(player);
            pair.Condition.OnUnlocked += Refresh;
        }
        // Conditions that were already met before the subscription are handled here.
        Refresh();
    }

    void StopWatching()
    {
        if (!isWatching)
            return;
        isWatching = false;
        foreach (var pair in pairs)
        {
            if (pair.Condition == null)
                continue;
            pair.Condition.OnUnlocked -= Refresh;
            pair.Condition.Unsubscribe();
        }
    }

    public struct Pair
    {
        public RoomData targetRoom;
        public IUnlockCondition conditions;

        public readonly RoomData Room => targetRoom;
        public readonly IUnlockCondition Condition => conditions;
    }
}
