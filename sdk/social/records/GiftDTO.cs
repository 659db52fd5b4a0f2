namespace Vantor.SDK;

/// <summary>A gift from one player to another.</summary>
public class GiftDTO : IDTObject
{
    public const ushort STATE_NEW = 1, STATE_USED = 2;

    public ulong id;
    public uint senderProfileId, receiverProfileId;
    public ushort gameId, state;

    /// <summary>The text of a JSON object with "item" and "count".</summary>
    public string data;
    public DateTime dateLastUpdate;
}
