namespace Vantor.Game;

/// <summary>Shows a room as the background of a scene, and saves which one it is.</summary>
public class RoomBackgroundController : SceneComponent
{
    const string SaveKey = "room_ctrl";

    [Stored] InteriorView roomView;
    [Stored] InteriorBubbles bubbles;
    [Stored] RoomEffectsSpawner _effectsSpawner;

    /// <summary>It is null in scenes without a background room.</summary>
    public static RoomBackgroundController Instance { get; private set; }

    /// <summary>The background room, or null when the scene has none.</summary>
    public static IRoom Room => Instance == null ? null : Instance.CurrentRoom;

    public InteriorView RoomView => roomView;
    public InteriorBubbles Bubbles => bubbles;
    public IRoom CurrentRoom { get; private set; }

    public void SetRoom(IRoom room)
    {
        CurrentRoom = room;
        InteriorViewController.OnRoomWasView -= OnRoomLoaded;
        InteriorViewController.OnRoomWasView += OnRoomLoaded;
        roomView.LoadRoom(room, null);
    }

    public void ShowBubbles(bool repeat = false)
    {
        if (CurrentRoom != null)
            bubbles.OfferSteps(CurrentRoom, repeat);
    }

    public JsonObject Serialize(Player _player) => CurrentRoom == null ? [] : new JsonObject { ["cr"] = CurrentRoom.Data.ObjectName };

    public void Deserialize(Player _player, JsonObject _jsonObject)
    {
        CurrentRoom = null;
        if (InteriorController.Current.GetRoomByName(_jsonObject.Get<string>("cr")) is { } room)
            SetRoom(room);
    }

    protected override void WhenCreated()
    {
        Instance = this;
        Player.OnLoaded += OnPlayerLoaded;
        InteriorViewController.OnBubbleShowModeChange += BubbleShowModeChange;
        PlayerData.SerializationSubscribe<JsonObject>(SaveKey, Serialize, Deserialize);
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoaded -= OnPlayerLoaded;
        InteriorViewController.OnBubbleShowModeChange -= BubbleShowModeChange;
        InteriorViewController.OnRoomWasView -= OnRoomLoaded;
        PlayerData.SerializationUnsubscribe(SaveKey);
        Instance = null;
        InteriorAtlas.Unload();
    }

    void OnPlayerLoaded(Player player, bool firstLoad)
    {
        var rooms = InteriorController.Current;
        if (CurrentRoom == null && (rooms.GetUncompletedRoom(null) ?? rooms.GetRoomByRoomData(RoomDatabase.Instance.First)) is { } room)
            SetRoom(room);
    }

    void OnRoomLoaded(IRoom _room, InteriorView _interiorView)
    {
        _effectsSpawner.Initialize(_room);
        ShowBubbles();
    }

    void BubbleShowModeChange(bool show)
    {
        if (show)
            ShowBubbles();
        else
            bubbles.HideSteps();
    }
}
