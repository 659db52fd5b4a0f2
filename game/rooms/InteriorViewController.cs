namespace Vantor.Game;

/// <summary>The events through which rooms, their views and their windows tell each other to redraw.</summary>
public static class InteriorViewController
{
    const string QueueOwner = "[InteriorViewController]";

    /// <summary>Raised when a view has loaded a room and shows it.</summary>
    public static Action<IRoom, InteriorView> OnRoomWasView;

    public static Action<bool> OnBubbleShowModeChange;

    /// <summary>Raised after the redraw that follows a finished stage.</summary>
    public static event Action<IRoom, RoomStage> OnStageComplete;

    /// <summary>Asks every view of the room to draw it in its current state.</summary>
    public static event Action<IRoom> OnDrawRoomProgress;

    public static event Action<IRoom> OnRoomDrawn;

    /// <summary>Whether the background room shows its step bubbles.</summary>
    public static bool BubbleShow
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnBubbleShowModeChange.Execute(value);
        }
    } = true;

    public static void CallOnStageComplete(IRoom room, RoomStage stage) => Delay.Call(() => CallDrawRoom(room, stage));

    /// <summary>Queues a redraw, which replaces one that still waits. The stage may be null.</summary>
    public static void CallDrawRoom(IRoom room, RoomStage stage) => Delay.CallInQueueLate(() => Draw(room, stage), QueueOwner, 0, []);

    static void Draw(IRoom room, RoomStage stage)
    {
        OnDrawRoomProgress.Execute(room);
        OnRoomDrawn.Execute(room);
        if (stage != null)
            OnStageComplete.Execute(room, stage);
    }
}
