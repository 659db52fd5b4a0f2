namespace Vantor.SDK;

/// <summary>Makes invite links and checks received ones. A digest at the end of the target address shows whether its pairs were changed.</summary>
public class DeepLinkController : SceneComponent
{
    /// <summary>Meant for the pairs of a received link. It is never raised, since no link reaches this game.</summary>
    public static event Action<Dictionary<string, string>> OnDeepLink { add { } remove { } }

    public static DeepLinkController Instance { get; protected set; }
    public static bool IsAvailable => false;

    /// <summary>Entries under a <see cref="DeepLinkKey"/> become the link's preview. The others must not contain &amp;, = or ?.</summary>
    public static string MakeDeeplink(IReadOnlyDictionary<string, string> data)
    {
        var pairs = new List<string>();
        var preview = new StringBuilder();
        foreach (var (key, value) in data)
        {
            if (PreviewParameter(key) is { } parameter)
                preview.Append($"&{parameter}={StringUtils.EscapeURL(value)}");
            else
                pairs.Add($"{key}={value}");
        }
        var payload = string.Join('&', pairs);
        var target = $"{NetworkConfig.DeeplinkTarget}?{payload}&{Digest(payload)}";

        var link = new StringBuilder($"{NetworkConfig.DeeplinkBase}/?link={StringUtils.EscapeURL(target)}");
        link.Append($"&apn={NetworkConfig.MainBundleName}&ibi={NetworkConfig.MainBundleName}");
        if (!string.IsNullOrWhiteSpace(NetworkConfig.DeeplinkDesktopTarget))
            link.Append($"&ofl={NetworkConfig.DeeplinkDesktopTarget}");
        if (!string.IsNullOrWhiteSpace(NetworkConfig.DeeplinkMinVersion))
            link.Append($"&amv={NetworkConfig.DeeplinkMinVersion}&imv={NetworkConfig.DeeplinkMinVersion}");
        return link.Append(preview).ToString();
    }

    /// <summary>Returns the pairs of a received target address, or null with an error in the log.</summary>
    public static Dictionary<string, string> CheckDeepLink(string deeplink)
    {
        var parts = (deeplink ?? "").Split('?');
        if (parts[0] != NetworkConfig.DeeplinkTarget)
            return Refuse("request scheme", deeplink);
        if (parts.Length < 2 || parts[1].Split('&') is not [_, .., var digest] items)
            return Refuse("request", deeplink);
        var pairs = new Dictionary<string, string>();
        foreach (var item in items[..^1])
            if (item.Split('=') is not [var key, var value, ..] || !pairs.TryAdd(key, value))
                return Refuse("request data", deeplink);
        return digest == Digest(string.Join('&', items[..^1])) ? pairs : Refuse("security data", deeplink);
    }

    static string PreviewParameter(string key) =>
        key == DeepLinkKey.SocialTitle ? "st" : key == DeepLinkKey.SocialDescription ? "sd" : key == DeepLinkKey.SocialIconUrl ? "si" : null;

    static string Digest(string payload) => StringUtils.Md5Sum(payload, NetworkConfig.MainBundleName + NetworkConfig.DeeplinkKeySuffix);

    static Dictionary<string, string> Refuse(string reason, string deeplink)
    {
        EngineLog.Error($"[NetworkController] Wrong Deeplink {reason} {deeplink}");
        return null;
    }

    /// <summary>The keys of a link's preview.</summary>
    public class DeepLinkKey : CustomEnum<string>
    {
        public static readonly DeepLinkKey SocialTitle = new("SocialTitle"), SocialDescription = new("SocialDescription"), SocialIconUrl = new("SocialIconUrl");

        public DeepLinkKey() { }
        public DeepLinkKey(string value) : base(value) { }
    }
}
