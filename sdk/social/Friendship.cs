namespace Vantor.SDK;

/// <summary>How the player stands with another player.</summary>
public class Friendship : ISerializable<JsonObject>
{
    /// <summary>Asked for, friends, suggested by the server, refused, ended.</summary>
    public const ushort STATE_INIT = 1, STATE_ACTIVE = 2, STATE_NEW = 3, STATE_REJECT = 5, STATE_DELETE = 6;

    /// <summary>The id of the player who asked.</summary>
    public uint profileInit;
    public ushort state;
    public string createdDate;

    public static Friendship FromDTO(FriendshipDTO record) =>
        record == null ? null : new() { profileInit = record.profileInit, state = record.state, createdDate = record.createdDate };

    public JsonObject Serialize() => new() { ["init"] = profileInit, ["state"] = state, ["date"] = createdDate };

    public void Deserialize(JsonObject data) =>
        (profileInit, state, createdDate) = (data.Get<uint>("init"), data.Get<ushort>("state"), data.Get<string>("date"));
}
