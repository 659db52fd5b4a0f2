namespace Vantor.SDK;

/// <summary>Tells the server the player's name and portrait.</summary>
public class ProfileUpdateDTO : IDTObject
{
    public uint ProfileId;
    public string Name, Avatar;
    public ushort GameId;

    public static ProfileUpdateDTO fromProfile(Profile profile) =>
        new() { ProfileId = profile.Id, Name = profile.Name, Avatar = profile.Avatar, GameId = profile.GameId };
}
