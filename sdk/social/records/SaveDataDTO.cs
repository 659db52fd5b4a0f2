namespace Vantor.SDK;

/// <summary>One saved copy: the profile's archive in Base64.</summary>
public class SaveDataDTO : IDTObject
{
    public uint infoId;
    public string data;

    public bool isDataOk => infoId != 0 && !string.IsNullOrWhiteSpace(data);
}
