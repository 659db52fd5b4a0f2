namespace Vantor.Game;

/// <summary>Presents the prize of a room in a lootbox.</summary>
public class RoomRewardDrop : SceneComponent
{
    [Stored, Description("other lootboxes for some rooms")]
    List<RoomBoxLinks> roomSettings = [];

    [Stored, Lootbox] int defaultLootboxID = -1;

    /// <summary>The room has added the items already, so the lootbox only shows them.</summary>
    public void ShowLootbox(IRoom room, Item[] reward, Action onCollected, int number)
    {
        var lootboxID = roomSettings.Find(link => link.roomIDs.Contains(room.Data.ID))?.lootboxID ?? defaultLootboxID;
        if (!LootboxController.TryOpen(lootboxID, LootboxLevel.Normal, presetReward: [.. reward], onCollected: onCollected, imitate: true))
            onCollected?.Invoke();
    }

    protected override void WhenCreated()
    {
        InteriorController.OnRoomCollectReward += ShowLootbox;
        Room.OnCollectReward += AnnouncePresenter;
    }

    protected override void WhenDestroyed()
    {
        InteriorController.OnRoomCollectReward -= ShowLootbox;
        Room.OnCollectReward -= AnnouncePresenter;
    }

    // A room whose event has a handler adds its prize without showing it, and waits for the callback.
    void AnnouncePresenter(Item[] reward, Action onCollected) { }

    public class RoomBoxLinks
    {
        [Id(typeof(RoomDatabase))] public List<int> roomIDs = [];
        [Lootbox] public int lootboxID = -1;
    }
}
