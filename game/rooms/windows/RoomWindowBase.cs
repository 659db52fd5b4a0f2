namespace Vantor.Game;

/// <summary>The base of windows that load a room's pictures. The last one to disappear frees them, or gives the background its own again.</summary>
public abstract class RoomWindowBase : WindowBase
{
    bool hasLoadedRoom;

    protected abstract InteriorView View { get; }
    protected override bool ClosesWithProfile => true;

    public override void OnOpen() => hasLoadedRoom = true;

    public override void OnClose() => View.StopLoading();

    protected override void WhenDisabled()
    {
        if (hasLoadedRoom)
            Delay.Call(ReleasePictures);
        hasLoadedRoom = false;
    }

    static void ReleasePictures()
    {
        if (ExistingOrdered.Exists(static window => window is RoomWindowBase { hasLoadedRoom: true }))
            return;
        if (RoomBackgroundController.Room is { } background)
            RoomBackgroundController.Instance.SetRoom(background);
        else
            InteriorAtlas.Unload();
    }
}
