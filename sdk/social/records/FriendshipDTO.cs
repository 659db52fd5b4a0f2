namespace Vantor.SDK;

/// <summary>A friendship, or a request to change one. In a request, A is the friend and B the player who asks.</summary>
public class FriendshipDTO : IDTObject
{
    public const ushort STATE_INIT = 1, STATE_ACTIVE = 2, STATE_REJECT = 5, STATE_DELETE = 6;

    public ushort id;
    public uint profileIdA, profileIdB, profileInit;
    public ushort gameId, state;
    public string createdDate;
}
