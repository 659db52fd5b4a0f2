namespace Vantor.Game;

/// <summary>Lists the rooms of the building that is selected on the map.</summary>
public class UIEntityRoomList : UIRoomList
{
    [Stored] List<RoomListSettings> roomSettings = [];

    readonly List<IRoom> rooms = [];

    protected override List<IRoom> GetRoomList()
    {
        rooms.Clear();
        if (Map.CurrentSelected is not MapObject selected || selected == null || selected.SceneObject.Get<EntityView>() is not { Entity: { } entity })
            return rooms;
        foreach (var data in roomSettings.Find(settings => settings.EntityData == entity.EntityData)?.RoomDatas ?? [])
            if (InteriorController.Current.GetRoomByRoomData(data) is { } room)
                rooms.Add(room);
        return rooms;
    }

    public class RoomListSettings
    {
        public List<RoomData> RoomDatas = [];
        [Description("the type of the building")]
        public EntityData EntityData;
    }
}
