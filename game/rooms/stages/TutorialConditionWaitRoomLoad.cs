namespace Vantor.Game;

/// <summary>Waits until any view has loaded a room.</summary>
public class TutorialConditionWaitRoomLoad : TutorialCondition
{
    public const string Name = "Conditions/Interior/WaitOpenRoom";

    [Stored] RoomData _room;

    protected override void Begin() => InteriorViewController.OnRoomWasView += OnRoomWasView;

    protected override void End() => InteriorViewController.OnRoomWasView -= OnRoomWasView;

    protected override void WhenDestroyed() => End();

    protected override string Autoname() => " " + (_room == null ? "NULL" : _room.ObjectName);

    void OnRoomWasView(IRoom room, InteriorView view)
    {
        if (room.Data == _room)
            Complete();
    }
}
