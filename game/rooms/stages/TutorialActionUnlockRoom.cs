namespace Vantor.Game;

/// <summary>Opens a room, whatever its condition says.</summary>
public class TutorialActionUnlockRoom : TutorialAction
{
    public const string Name = "Interior/UnlockRoom";

    [Stored] RoomData _room;

    protected override void Begin()
    {
        if (InteriorController.Current.GetRoomByRoomData(_room) is { } room)
            room.IsUnlock = true;
        Complete();
    }

    protected override string Autoname() => " " + (_room == null ? "NULL" : _room.ObjectName);
}
