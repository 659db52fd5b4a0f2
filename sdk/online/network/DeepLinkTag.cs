namespace Vantor.SDK;

/// <summary>Names a kind of link. A game declares its own values.</summary>
public class DeepLinkTag : CustomEnum<string>
{
    public static readonly DeepLinkTag InviteFriend = new("invite");

    public DeepLinkTag() { }
    public DeepLinkTag(string value) : base(value) { }
}
