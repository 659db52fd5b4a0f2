namespace Vantor.SDK;

/// <summary>The saved copies of one player.</summary>
public class SavesDTO : IDTObject
{
    public uint profileId;
    public SaveInfoDTO[] saves;

    public bool isDataOk => profileId != 0 && saves is { Length: > 0 };
}
