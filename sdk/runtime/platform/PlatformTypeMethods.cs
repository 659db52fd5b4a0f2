/*
 * Sorts platforms into groups with a single switch, which AllTypes runs over the enum's values, so
 * both directions agree.
 */
namespace Vantor.SDK;

public static class PlatformTypeMethods
{
    /// <summary>
    /// A value without an arm, such as NONE or FAKE, yields UNKNOWN. CurrentBundle.autoPlatform
    /// relies on this to replace an override of NONE with ANDROID.
    /// </summary>
    public static PlatformGroup Group(this PlatformType plat) => plat switch
    {
        PlatformType.ANDROID or PlatformType.AMAZON or PlatformType.BAZAAR or PlatformType.HUAWEI or PlatformType.ANDROID_PARTNER
            or PlatformType.ANDROID_REGIONAL => PlatformGroup.ANDROID,
        PlatformType.IOS => PlatformGroup.IOS,
        PlatformType.WEB_OTHER or PlatformType.WEB_OK or PlatformType.WEB_MM or PlatformType.WEB_ALLGAMES or PlatformType.WEB_VK
            or PlatformType.WEB_PARTNER or PlatformType.WEB_ARCADE => PlatformGroup.WEBGL,
        PlatformType.MAC or PlatformType.WIN => PlatformGroup.STANDALONE,
        _ => PlatformGroup.UNKNOWN,
    };

    /// <summary>All platforms of a group, by number.</summary>
    public static List<PlatformType> AllTypes(this PlatformGroup group) =>
        [.. Array.FindAll(Enum.GetValues<PlatformType>(), plat => plat.Group() == group)];
}
