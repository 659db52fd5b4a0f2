namespace Vantor.Game;

/// <summary>Makes a room the background when it is unlocked, as soon as the player is not busy.</summary>
public class InteriorViewLoader : SceneComponent
{
    [Stored, Description("a room of this list becomes the background when it is unlocked")] List<RoomData> checkedRooms = [];

    protected override void WhenStarted() => IRoom.OnUnlocked += OnUnlocked;

    protected override void WhenDestroyed()
    {
        IRoom.OnUnlocked -= OnUnlocked;
        Delay.RemoveQueue(SceneObject);
    }

    void OnUnlocked(IRoom room)
    {
        if (checkedRooms.Contains(room.Data) && room != RoomBackgroundController.Room)
            Delay.CallInQueueLate(() => RoomBackgroundController.Instance.SetRoom(room), SceneObject, 1);
    }
}
