namespace Vantor.SDK;

/// <summary>Base of the sources of rewarded videos.</summary>
public abstract class VideoAdsWrapper : AdBase;
