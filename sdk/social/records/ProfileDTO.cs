namespace Vantor.SDK;

/// <summary>A player as the server describes it.</summary>
public class ProfileDTO : IDTObject
{
    public uint id;
    public ushort gameId, platformId;
    public string name, avatar, createDate, updateDate;
    public SaveInfoDTO[] saves;

    /// <summary>The friendship with this player; null in the player's own profile.</summary>
    public FriendshipDTO pal;
}
