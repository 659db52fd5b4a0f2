namespace Vantor.SDK;

/// <summary>The store or portal that a build is made for.</summary>
public enum PlatformType
{
    NONE = 0,
    ANDROID = 1,
    AMAZON = 2,
    ANDROID_PARTNER = 4,
    BAZAAR = 5,
    MAC = 7,
    IOS = 8,
    WIN = 9,
    WEB_PARTNER = 11,
    WEB_ARCADE = 12,
    WEB_OTHER = 13,
    WEB_OK = 14,
    WEB_MM = 15,
    WEB_ALLGAMES = 16,
    WEB_VK = 17,
    WEB_CG = 18,
    WEB_TG = 19,
    HUAWEI = 26,
    ANDROID_REGIONAL = 27,

    /// <summary>A platform that the game is not sold on.</summary>
    FAKE = 100,
}
