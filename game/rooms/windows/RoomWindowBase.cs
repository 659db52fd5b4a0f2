namespace Vantor.Game;

/// <summary>The base of windows that load a room's pictures. The last one to disappear frees them, or gives the background its own again.</summary>
public abstract class RoomWindowBase : WindowBase
{
    bool hasLoadedRoom;

    protected abstract InteriorView View { get; }

    public override void OnOpen()
    {
        hasLoadedRoom = true;
        Player.OnUnload += OnProfileUnloaded;
    }

    public override void OnClose()
    {
        Player.OnUnload -= OnProfileUnloaded;
        View.StopLoading();
    }

    protected override void WhenDisabled()
    {
        if (hasLoadedRoom)
            Delay.Call(ReleasePictures);
        hasLoadedRoom = false;
    }

    protected override void WhenDestroyed()
    {
        Player.OnUnload -= OnProfileUnloaded;
        base.WhenDestroyed();
    }

    void OnProfileUnloaded(Player player) => Close(true);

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
