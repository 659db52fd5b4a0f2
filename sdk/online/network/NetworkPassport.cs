namespace Vantor.SDK;

/// <summary>Describes one interface of the form server.</summary>
public struct NetworkPassport
{
    [Description("salt of the request's signature; a secret")] public string sole;
    [Description("the operation, which is the last element of the address")] public string name;
    public int protocolVersion;
    [Description("the interface's path below the server address")] public string path;
}
