namespace Vantor.SDK;

/// <summary>What platforms have in common.</summary>
public enum PlatformGroup : byte
{
    UNKNOWN = 0,
    ANDROID = 1,
    IOS = 2,
    WEBGL = 3,
    STANDALONE = 4,
}
