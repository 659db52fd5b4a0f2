namespace Vantor.SDK;

/// <summary>The social wrappers of one build.</summary>
public class SocialsWrapperConfig : BundleData
{
    public SocialTag[] socialWrappers = [];
}
