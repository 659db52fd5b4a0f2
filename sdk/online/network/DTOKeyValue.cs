namespace Vantor.SDK;

/// <summary>A pair inside a larger record.</summary>
public class DTOKeyValue : IDTObject
{
    public string key;
    public string value;
}
