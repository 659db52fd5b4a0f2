namespace Vantor.Game;

/// <summary>A video button that is ready only while one of certain rooms is the background.</summary>
public class UIRoomDependentVideoButton : VideoRotatingButton
{
    [Stored] List<RoomData> roomData = [];

    public override bool IsReady() => RoomBackgroundController.Room is { } room && roomData.Contains(room.Data) && base.IsReady();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        InteriorViewController.OnRoomWasView += OnRoomWasView;
    }

    protected override void WhenDestroyed()
    {
        InteriorViewController.OnRoomWasView -= OnRoomWasView;
        base.WhenDestroyed();
    }

    void OnRoomWasView(IRoom room, InteriorView view) => RefreshRotating();
}
