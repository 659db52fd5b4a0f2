namespace Vantor.SDK;

/// <summary>Asks for a registration or a login. A login leaves the two codes empty.</summary>
public class SocialAccountRequestDTO : IDTObject
{
    public uint ProfileId;
    public string UserCode = "", SocialNetworkCode = "", GameBundle, Platform;

    public bool isDataOk => !Array.Exists([UserCode, SocialNetworkCode, GameBundle, Platform], string.IsNullOrWhiteSpace);
}
