namespace Vantor.SDK;

/// <summary>An ad network whose adapter classes are its type arguments.</summary>
public abstract class AdNetwork<TVideo, TInterstitial, TBanner> : AdNetwork
{
    public override Type VideoType => typeof(TVideo);
    public override Type InterstitialType => typeof(TInterstitial);
    public override Type BannerType => typeof(TBanner);
}
