namespace Vantor.SDK;

/// <summary>The areas that messages come from; a set of them is an OR of their bits.</summary>
[Flags]
public enum LogSource
{
    None = 0,
    Core = 1,
    Network = 2,
    Billing = 4,
    AddressableContent = 8,
    BannerRouter = 16,
    Social = 32,
    Player = 64,
    Ads = 128,
    Web = 256,
    PlayerPrefs = 512,
    Profile = 1024,
}
