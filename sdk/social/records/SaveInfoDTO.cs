namespace Vantor.SDK;

/// <summary>The summary of one saved copy on the server.</summary>
public class SaveInfoDTO : IDTObject
{
    public ulong id;
    public ushort gameId;
    public uint profileId;

    /// <summary>The pushed pairs, as the text of a JSON array.</summary>
    public string data;
    public string date;

    public bool isDataOk => id != 0 && profileId != 0;
}
