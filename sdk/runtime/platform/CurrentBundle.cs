/*
 * Answers which version, revision and store platform the running build has. The parsed version and
 * the platform stay in static fields after their first read, while the other values are fetched
 * anew each time. An unset platform comes from autoPlatform, which accepts the override in
 * BundleManager only within the Android group. GetCommonPlatformType and GetPlatformByName look at
 * the machine or a given text instead and leave the stored platform alone.
 */
namespace Vantor.SDK;

/// <summary>Facts about the running build.</summary>
public static partial class CurrentBundle
{
    static Version _version;
    /// <summary>
    /// NONE means not decided yet, so assigning NONE to the property makes the next read choose
    /// again.
    /// </summary>
    static PlatformType _platform;

    public static string identifier => App.Identifier;

    public static string version => App.Version;

    public static Version Version => _version ??= Version.Parse(version);

    public static string revision => (BundleManager.Instance == null ? 0 : BundleManager.Instance.Revision).ToString();

    public static string name => App.ProductName;

    /// <summary>The platform that the build is treated as. It is fixed on the first read.</summary>
    public static PlatformType platform
    {
        get => _platform == PlatformType.NONE ? _platform = autoPlatform : _platform;
        set => _platform = value;
    }

    /// <summary>
    /// An override of IOS or NONE is outside the Android group and gives ANDROID. So does a missing
    /// manager, and platform then keeps ANDROID even if a manager with an override appears later.
    /// </summary>
    public static PlatformType autoPlatform =>
        BundleManager.Instance != null && IsAndroid(BundleManager.Instance.ForcePlatform) ? BundleManager.Instance.ForcePlatform : PlatformType.ANDROID;

    /// <summary>The store's name for players.</summary>
    public static string PlatformName => platform switch
    {
        PlatformType.AMAZON => "Amazon Appstore",
        PlatformType.IOS => "App Store",
        PlatformType.HUAWEI => "App Gallery",
        PlatformType.WEB_OTHER => "Web Games",
        PlatformType.WEB_OK => "Web Odnoklassniki",
        PlatformType.WEB_MM => "Web Moi Mir",
        PlatformType.WEB_ALLGAMES => "Web AllGames",
        PlatformType.ANDROID_PARTNER => "Partner Store",
        PlatformType.ANDROID_REGIONAL => "Regional Store",
        PlatformType.WEB_PARTNER => "Web Partner",
        PlatformType.WEB_ARCADE => "Web Arcade",
        _ => "Google Play",
    };

    /// <summary>The platform of the machine itself.</summary>
    public static PlatformType GetCommonPlatformType() =>
        OperatingSystem.IsAndroid() ? PlatformType.ANDROID
        : OperatingSystem.IsIOS() || OperatingSystem.IsTvOS() ? PlatformType.IOS
        : OperatingSystem.IsMacOS() ? PlatformType.MAC
        : OperatingSystem.IsWindows() ? PlatformType.WIN
        : OperatingSystem.IsBrowser() ? PlatformType.WEB_OTHER
        : PlatformType.FAKE;

    /// <summary>Returns the platform of that name, ignoring case, or else that of the machine.</summary>
    public static PlatformType GetPlatformByName(string pName)
    {
        foreach (var platform in Enum.GetValues<PlatformType>())
            if (string.Equals(platform.ToString(), pName, StringComparison.OrdinalIgnoreCase))
                return platform;
        // Reached for null, an unknown name or a number such as "8", since only the names are
        // compared.
        return GetCommonPlatformType();
    }

    public static bool IsAndroid(PlatformType pType) => pType.Group() == PlatformGroup.ANDROID;

    public static bool IsWeb(PlatformType pType) => pType.Group() == PlatformGroup.WEBGL;
}
