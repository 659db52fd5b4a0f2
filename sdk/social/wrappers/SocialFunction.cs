namespace Vantor.SDK;

/// <summary>What a social wrapper may offer.</summary>
public enum SocialFunction : byte
{
    Hide = 0,
    Invite = 1,
    Posting = 2,
    Subscribe = 3,
    Link = 4,
    Favorite = 5,
    OurSupport = 6,
    PlatformSupport = 7,
    InAppPurchase = 8,
    Login = 9,
    logout = 10,
    ShowAlways = 255,
}
