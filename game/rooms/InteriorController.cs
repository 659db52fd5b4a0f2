namespace Vantor.Game;

/// <summary>Owns the player's rooms, saves them, and announces what happens in any of them.</summary>
public class InteriorController : PlayerStored<InteriorController>, PlayerItems.IItemRequester
{
    public new const string NameShort = "room", NameFull = "Interiors";

    /// <summary>A room's record that cannot be read is kept under the room's name with this prefix.</summary>
    const string UnreadablePrefix = "unread_";

    /// <summary>Raised with the room, the item, its look and the way it was unlocked.</summary>
    public static Action<IRoom, string, string, RoomItemGroup.LockType> OnVariantUnlocked;

    /// <summary>Raised with the room, the item and its new look.</summary>
    public static Action<IRoom, string, string> OnVariantPicked;

    /// <summary>Raised with the room, the paid items, the caller's callback and the reward's number.</summary>
    public static Action<IRoom, Item[], Action, int> OnRoomCollectReward;

    public static Action<IRoom> OnRoomFirstOpen;
    public static Action OnNotEnoughMoney;

    [Stored, Description("the player's level from which rooms can be entered")]
    int level = 7;

    readonly Dictionary<int, IRoom> rooms = [];
    readonly Dictionary<int, double> requestedCache = new(4);

    // Saved records that no room has read. They are written back unchanged.
    readonly JsonObject unusedRecords = [];

    public event Action OnUpdate;

    public bool Availiable => Player.level >= level;

    /// <summary>The rooms by the ids of their data, in the order of the database.</summary>
    public IReadOnlyDictionary<int, IRoom> Rooms => rooms;

    public IRoom GetRoomByRoomData(RoomData roomData) => roomData == null ? null : rooms.GetValueOrDefault(roomData.ID);

    public IRoom GetRoomByName(string room) => GetRoomByRoomData(RoomDatabase.Get(room));

    /// <summary>Returns the first room with a next step that the player can pay. Here and below, a null list means all rooms.</summary>
    public IRoom GetRoomWithCompletableAction(List<IRoom> roomList) => FindRoom(roomList, ExRoom.CanPayNextStep);

    public IRoom GetRoomWithPresent(List<IRoom> roomList) =>
        FindRoom(roomList, static room => room.GetFinishedCount() is var finished && room.Data.GetReward(finished) != null && !room.RewardCollected(finished));

    public IRoom GetUncompletedRoom(List<IRoom> roomList) => FindRoom(roomList, static room => !room.IsFinished());

    public double GetItemRequested(int itemId) => requestedCache.GetValueOrDefault(itemId);

    public IEnumerable<(int Id, double Count)> GetRequestedItems()
    {
        foreach (var (id, count) in requestedCache)
            yield return (id, count);
    }

    public void RefreshItemRequested()
    {
        requestedCache.Clear();
        foreach (var room in rooms.Values)
            if (room.IsUnlock)
                AddRoomItemsRequested(room);
        OnUpdate.Execute();
    }

    public override void OnActivated()
    {
        rooms.Clear();
        foreach (var data in RoomDatabase.EnumerateEntries())
            rooms.Add(data.ID, new Room(this, data));
        if (!Player.IsCurrent)
            return;
        OnVariantPicked -= RefreshItemRequested;
        OnVariantPicked += RefreshItemRequested;
        RefreshItemRequested();
    }

    public override void OnDeactivated()
    {
        OnVariantPicked -= RefreshItemRequested;
        foreach (var room in rooms.Values)
            room.Dispose();
        rooms.Clear();
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject();
        foreach (var room in rooms.Values)
            data[room.Data.ObjectName] = room.Serialize();
        foreach (var (key, record) in unusedRecords)
            data[key] = record;
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        Unload();
        if (data == null)
            return;
        foreach (var (name, record) in data)
            if (GetRoomByName(name) is Room room)
                Restore(room, record);
            else
                unusedRecords[name] = record;
        RefreshItemRequested();
    }

    public override void Unload()
    {
        unusedRecords.Clear();
        foreach (Room room in rooms.Values)
            room.Reset();
    }

    protected override void WhenDestroyed()
    {
        OnDeactivated();
        base.WhenDestroyed();
    }

    void Restore(Room room, object record)
    {
        try
        {
            room.Deserialize((JsonObject)record);
        }
        catch (Exception e) when (e is FormatException or InvalidCastException)
        {
            EngineLog.Error($"The saved room {room.Data.ObjectName} cannot be read: {e.Message}", this);
            unusedRecords[UnreadablePrefix + room.Data.ObjectName] = record;
            room.Reset();
        }
    }

    IRoom FindRoom(List<IRoom> roomList, Predicate<IRoom> match) => (roomList ?? [.. rooms.Values]).Find(match);

    void RefreshItemRequested(IRoom room, string item, string variant) => RefreshItemRequested();

    void AddRoomItemsRequested(IRoom room)
    {
        for (var i = room.GetFinishedCount(); i < room.Data.stages.Count; i++)
            foreach (var item in room.Data.stages[i].price)
                requestedCache[item.id] = GetItemRequested(item.id) + item.Count;
    }
}
