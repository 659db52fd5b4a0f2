namespace Vantor.SDK;

/// <summary>Carries a copy of the stored profile and its summary to the server.</summary>
public class SaveRequestDTO : IDTObject
{
    public uint ProfileId;
    public string SaveData;
    public uint SaveLength;
    public DTOKeyValue[] SaveInfo;
    public uint InfoLength;
    public ushort GameId;
}
