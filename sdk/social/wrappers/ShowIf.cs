namespace Vantor.SDK;

/// <summary>Hides its object on the platforms whose function is <see cref="SocialFunction.Hide"/> or is not supported.</summary>
public class ShowIf : SceneComponent
{
    [Description("Hide, or a function that the platform must support for the object to show")]
    public SocialFunction webFunction, androidFunction, iosFunction;

    protected override void WhenEnabled()
    {
        var platform = CurrentBundle.platform;
        var function = CurrentBundle.IsWeb(platform) ? webFunction : platform == PlatformType.IOS ? iosFunction : androidFunction;
        if (function == SocialFunction.Hide || !SocialManager.IsSupported(function))
            SceneObject.SetActive(false);
    }
}
