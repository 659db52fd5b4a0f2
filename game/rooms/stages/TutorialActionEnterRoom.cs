/*
 * Switches the background to the stored room and completes when its picture has loaded, or at once
 * if instant. It also completes at once when there is no background or room, or the room is
 * already shown, so the tutorial does not stall.
 */
namespace Vantor.Game;

/// <summary>Makes a room the background of the scene.</summary>
public class TutorialActionEnterRoom : TutorialAction
{
    public const string Name = "Interior/EnterRoom";

    [Stored] RoomData _room;
    [Stored, Description("it does not wait for the picture")] bool instant;

    InteriorView view;

    protected override void Begin()
    {
        var (background, room) = (RoomBackgroundController.Instance, InteriorController.Current.GetRoomByRoomData(_room));
        if (background == null || room == null || background.CurrentRoom == room)
        {
            Complete();
            return;
        }
        view = background.RoomView;
        // Subscribed before SetRoom, so a load that finishes inside that call is not missed.
        if (!instant)
            view.OnRoomLoad += CheckRoom;
        background.SetRoom(room);
        if (instant)
            Complete();
    }

    protected override void End()
    {
        // view is null when Begin completed early.
        if (view != null)
            view.OnRoomLoad -= CheckRoom;
    }

    protected override void WhenDestroyed() => End();

    void CheckRoom()
    {
        // Ignores the load of another room's picture.
        if (RoomBackgroundController.Room?.Data == _room)
            Complete();
    }
}
