namespace Vantor.SDK;

/// <summary>Names a kind of link. A game declares its own values.</summary>
public class DeepLinkTag : CustomEnum<string>
{
    public static readonly string InviteFriend = "invite";

    public DeepLinkTag() { }
    public DeepLinkTag(string value) : base(value) { }
}
