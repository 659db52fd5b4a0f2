namespace Vantor.SDK;

/// <summary>The body of the login request.</summary>
public class DTORequestJWT : IDTObject
{
    public string Username;
    public string Password;
}
