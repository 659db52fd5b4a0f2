namespace Vantor.SDK;

/// <summary>The answer of a server operation that returns no data.</summary>
public class DTOResponse : IDTObject
{
    public ushort status;
    public string message;
}
