namespace Vantor.Game;

/// <summary>Lets the player page through all rooms and enter one.</summary>
public class UIRoomList : RoomWindowBase
{
    public enum RoomState : byte
    {
        Ready = 0,
        Completed = 1,
        Locked = 2,
        Loading = 3,
        Error = 4,
    }

    [Stored, Description("enters the room")] Button showButton;
    [Stored] Text nameRoom;
    [Stored, MayBeLeftOut, Description("shows the text ROOM_locked, which says what opens the room")] Text lockReason;
    [Stored, MayBeLeftOut] UIValueSlider progressSlider;
    [Stored, MayBeLeftOut, Description("its modes are those of RoomState")] ModeSwitcher stateSwitch;
    [Stored] InteriorView preview;
    [Stored, Description("these show the room's small cover until its picture is loaded")] Image[] covers = [];
    [Stored] Button leftArrow, rightArrow;
    [Stored, Description("a GUIModeItem for each room; mode 1 is the one shown")] GUIList points;

    List<IRoom> roomList = [];
    int roomIndex, currentProgress;

    /// <summary>The room that is shown, or null while the window is closed.</summary>
    public IRoom CurrentRoom { get; private set; }

    protected override InteriorView View => preview;

    RoomState RoomMode
    {
        set => stateSwitch.Mode = (int)value < stateSwitch.Count ? (int)value : 0;
    }

    bool CanEnter => InteriorController.Current.Availiable && CurrentRoom.IsUnlock;

    public void NextRoom() => TurnTo(roomIndex + 1);

    public void PrevRoom() => TurnTo(roomIndex - 1);

    /// <summary>Hands out the reward that waits in the room, or else enters the room.</summary>
    public void ShowRoom()
    {
        if (CurrentRoom == null || !CanEnter)
            return;
        if (CurrentRoom.RewardCollected(currentProgress))
        {
            if (GetElement<UIInteriorWindow>() is var window && window != null)
                window.Open(CurrentRoom.Data);
        }
        else if (CurrentRoom.GiveReward(SceneObject, () => Open()))
            Close();
        else
            Refresh();
    }

    public override void OnOpen()
    {
        base.OnOpen();
        roomList = GetRoomList();
        var rooms = InteriorController.Current;
        CurrentRoom = rooms.GetRoomWithCompletableAction(roomList) ?? rooms.GetRoomWithPresent(roomList) ?? rooms.GetUncompletedRoom(roomList) ?? roomList[0];
        roomIndex = roomList.IndexOf(CurrentRoom);
        Refresh();
    }

    public override void OnClose()
    {
        base.OnClose();
        CurrentRoom = null;
    }

    protected virtual List<IRoom> GetRoomList() => [.. InteriorController.Current.Rooms.Values];

    protected override bool TryOpen() => GetRoomList().Count > 0;

    protected override void WhenCreated()
    {
        showButton.Clicks.Add(ShowRoom);
        leftArrow.Clicks.Add(PrevRoom);
        rightArrow.Clicks.Add(NextRoom);
    }

    void TurnTo(int index)
    {
        if (CurrentRoom == null || !roomList.IsInRange(index))
            return;
        (roomIndex, CurrentRoom) = (index, roomList[index]);
        Refresh();
    }

    void Refresh()
    {
        var data = CurrentRoom.Data;
        nameRoom.text = data.ObjectName.Localize();
        if (!CanEnter)
            lockReason.text = (data.ObjectName + "_locked").Localize();
        currentProgress = CurrentRoom.GetFinishedCount();
        foreach (var cover in covers)
            cover.Sprite = currentProgress * 2 > data.stages.Count ? data.FinishIcon : data.LockedIcon;
        RoomMode = RoomState.Loading;
        preview.LoadRoom(CurrentRoom, OnRoomLoaded);
        progressSlider.Set(currentProgress, data.stages.Count, false);
        if (points != null)
        {
            points.Clear();
            for (var i = 0; roomList.Count > 1 && i < roomList.Count; i++)
                points.GetItem<GUIModeItem>(i).SetDisplayMode(i == roomIndex ? 1 : 0);
        }
        leftArrow.SceneObject.SetActive(roomIndex > 0);
        rightArrow.SceneObject.SetActive(roomIndex < roomList.Count - 1);
    }

    void OnRoomLoaded(IRoom _room, bool _success)
    {
        if (_room == CurrentRoom)
            RoomMode = !_success ? RoomState.Error
                : currentProgress >= _room.Data.stages.Count ? RoomState.Completed
                : CanEnter ? RoomState.Ready
                : RoomState.Locked;
    }
}
