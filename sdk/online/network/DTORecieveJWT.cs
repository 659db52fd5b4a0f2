namespace Vantor.SDK;

/// <summary>The answer to the login request.</summary>
public class DTORecieveJWT : IDTObject
{
    public string token;
}
