namespace Vantor.SDK;

public enum AdsStatus
{
    Ready = 0,
    Loading = 1,
    /// <summary>The tag has no views left.</summary>
    Cooldown = 2,
}
