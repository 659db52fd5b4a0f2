namespace Vantor.SDK;

/// <summary>A player's friends, open requests and suggestions.</summary>
public class FriendsListDTO : IDTObject
{
    public uint profileId;
    public ProfileDTO[] profiles;
}
