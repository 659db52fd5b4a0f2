/*
 * Gives the rest of the SDK one static place to read network settings from. Most static properties
 * go through Current, which picks the loaded asset or a set of built-in defaults, so they can be
 * read without an asset. StandInServer comes before the configured addresses of the profile,
 * content, ads and log servers. Two methods do more than read: GetAvatar looks pictures up in an
 * index built on first use, and OpenForum opens the community pages.
 */
namespace Vantor.SDK;

/// <summary>The addresses of the servers and the other settings of the network. An empty address means that nothing is sent there.</summary>
[DataAsset(DataAssetAttribute.Flags.Config)]
public class NetworkConfig : DataAssetInstance<NetworkConfig>
{
    // Used where the content has no such asset.
    static readonly NetworkConfig defaults = new();
    /// <summary>
    /// Pictures by object name, filled by the first GetAvatar. It is static and not rebuilt, so
    /// pictures that are changed later are not found by their names.
    /// </summary>
    static Dictionary<string, Texture> indexAvatar;

    [Description("identifiers of the applications whose installation the game may check")]
    public List<string> RotatingApps = [];
    [Stored, Description("address of the profile server, ending in api/")] string serverUri = "";
    [Stored, Description("password of the profile server's shared account")] string loginPassword = "";
    [Stored, Description("address of the web server that answers ads2/ with the ad table's address")] string adsServerUri = "";
    [Stored, Description("address of the server that may ask for diagnostic logs")] string logServerUri = "";
    [Stored, Description("secure address of the server that promotes other games, ending in content/")] string contentServerUri = "";
    [Stored] Texture defaultAvatar;
    [Stored, Description("title of the dialog that offers a saved copy")] StringLocale loadTitle = new("go_store_farm");
    [Stored, Description("message of that dialog; {0} is the date of the copy")] StringLocale loadText = new("load");
    [Stored] StringLocale defaultUserName = new("Player");
    /// <summary>
    /// This also begins the key of the invite link digest, so changing it makes DeepLinkController
    /// refuse links that were made before.
    /// </summary>
    [Stored, Description("the application's identifier in form requests and invite links")] string mainBundleName = "";
    [Stored] string forumURL = "";
    [Stored] string websiteURL = "";
    [Stored, Description("id of the game's group page in the social network")] string socialGroupID = "";
    [Stored, Description("the social network's main and lite applications")] List<SocialApp> socialApps = [];
    [Stored] string helpEmail = "";
    [Stored] string licenceAgreementURL = "";
    [Stored] string privacyPolicyURL = "";
    [Stored] LogLevel logType = LogLevel.Warning;
    [Stored, Description("domain of the service that opens invite links")] string deeplinkBase = "";
    [Stored, Description("where an invite link leads on a desktop")] string deeplinkDesktopTarget = "";
    /// <summary>
    /// CheckDeepLink compares this exactly with the text before the first question mark of a link.
    /// A question mark in the value itself would therefore make it refuse every link.
    /// </summary>
    [Stored, Description("the site that an invite link hands to the game, without a path")] string deeplinkTarget = "";
    [Stored, Description("the oldest version of the game that may open an invite link")] string deeplinkMinVersion = "";
    /// <summary>
    /// Changing it changes the digest, so links that were made with the old value are refused.
    /// </summary>
    [Stored, Description("nine characters that end the key of an invite link's digest")] string deeplinkKeySuffix = "";
    [Stored] Texture[] avatars = [];
    [Stored, Description("whether the summary of a saved copy holds the level")] bool saveDataUseLevel = true;
    [Stored, Description("ids of the items whose counts that summary holds")] List<string> saveDataItems = [];

    /// <summary>The address of one server that replaces all configured ones, or null. Set it before the game starts.</summary>
    public static string StandInServer { get; set; }

    /// <summary>
    /// This and the content address append their own path to StandInServer. OnStandInServer trims
    /// trailing slashes first, so the result has a single slash before api/ whether or not the
    /// address ends in one.
    /// </summary>
    public static string ServerUrl => OnStandInServer("api/") ?? Current.serverUri;
    public static string ContentServerUrl => OnStandInServer("content/") ?? Current.contentServerUri;
    /// <summary>
    /// Here and for the logs StandInServer is used as it was set, with no path added and no slash
    /// trimmed.
    /// </summary>
    public static string AdsServerUrl => StandInServer ?? Current.adsServerUri;
    public static string LogServerUrl => StandInServer ?? Current.logServerUri;
    public static string HelpEmail => Current.helpEmail;
    public static string LicenceAgreementURL => Current.licenceAgreementURL;
    public static string PrivacyPolicyURL => Current.privacyPolicyURL;
    public static string WebsiteURL => Current.websiteURL;
    public static string MainBundleName => Current.mainBundleName;
    public static LogLevel LogType => Current.logType;
    public static string DeeplinkTarget => Current.deeplinkTarget;
    public static string DeeplinkBase => Current.deeplinkBase;
    public static string DeeplinkDesktopTarget => Current.deeplinkDesktopTarget;
    public static string DeeplinkMinVersion => Current.deeplinkMinVersion;
    public static bool SaveDataUseLevel => Current.saveDataUseLevel;
    /// <summary>
    /// Hands out the list of the settings itself, so a caller that changes it changes the settings
    /// for all readers.
    /// </summary>
    public static List<string> SaveDataItems => Current.saveDataItems;
    /// <summary>
    /// This and the next two texts are null when there is no asset; the defaults in their fields do
    /// not step in, so callers must expect null.
    /// </summary>
    public static StringLocale LoadTitle => Instance == null ? null : Instance.loadTitle;
    public static StringLocale LoadText => Instance == null ? null : Instance.loadText;
    public static StringLocale DefaultUserName => Instance == null ? null : Instance.defaultUserName;
    public static Texture DefaultAvatar => Current.defaultAvatar;
    public static Texture[] Avatars => Current.avatars;

    // Never show or log these two.
    internal static string LoginPassword => Current.loginPassword;
    internal static string DeeplinkKeySuffix => Current.deeplinkKeySuffix;

    /// <summary>
    /// Evaluated at each read, so an asset that becomes available later is used from then on.
    /// </summary>
    static NetworkConfig Current => Instance != null ? Instance : defaults;

    /// <summary>The address of a path on <see cref="StandInServer"/>, or null when none is set.</summary>
    public static string OnStandInServer(string path) => StandInServer == null ? null : $"{StandInServer.TrimEnd('/')}/{path}";

    public static bool CanCheckApp(string bundle) => Current.RotatingApps.Contains(bundle);

    /// <summary>The picture of that name, else the first one; null when there are none.</summary>
    public static Texture GetAvatar(string avatar)
    {
        if (indexAvatar == null)
        {
            indexAvatar = [];
            // When two pictures have the same name, TryAdd keeps the first.
            foreach (var picture in Avatars)
                indexAvatar.TryAdd(picture.ObjectName, picture);
        }
        // The count is checked first because the fallback Avatars[0] is evaluated even when the
        // name is found, and would throw on an empty array. A null name is replaced because a
        // dictionary does not accept a null key.
        return indexAvatar.Count == 0 ? null : indexAvatar.GetValueOrDefault(avatar ?? "", Avatars[0]);
    }

    /// <summary>Opens the forum, and the game's group page in each installed application of the social network.</summary>
    public static void OpenForum()
    {
        var group = Current.socialGroupID;
        // Without a group id there is no page to fill into the links, so no application is asked
        // for.
        foreach (var app in string.IsNullOrEmpty(group) ? [] : Current.socialApps)
            ExternalAppTools.CheckPackageAppIsPresent(app.package, false, isPresent =>
            {
                // Each callback holds the app of its own round, so an answer that comes late still
                // opens the matching page.
                if (isPresent)
                    NativeTools.OpenURL(string.Format(app.pageLink, group));
            });
        // Does not depend on the answers above: the forum is opened even when no application is
        // installed.
        NativeTools.OpenURL(Current.forumURL);
    }

    public class SocialApp
    {
        public string package = "";
        [Description("link to a group page; {0} is the group's id")] public string pageLink = "";
    }
}
