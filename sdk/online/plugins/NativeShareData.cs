namespace Vantor.SDK;

/// <summary>What goes with everything that the player shares. Without this component nothing is shared.</summary>
public class NativeShareData : SceneComponent
{
    [Stored, Description("the signature line; {0} is the link")] StringLocale shareLinkTitle = new();
    [Stored] string shareLink = "";
    [Stored, Description("the picture to attach when the caller gives none")] Texture shareImage;
    [Stored] string[] hashtags = [];

    public static NativeShareData Instance { get; private set; }

    public static string[] Hashtags => Instance.hashtags;
    public static StringLocale ShareLinkTitle => Instance.shareLinkTitle;
    public static string ShareLink => Instance.shareLink;
    public static Texture ShareImage => Instance.shareImage;

    protected override void WhenCreated()
    {
        if (Instance != null)
            DestroyNow(this);
        else
            Instance = this;
    }
}
