namespace Vantor.SDK;

/// <summary>Starts the SDK of one ad network and names its adapter classes.</summary>
public abstract class AdNetwork : SceneComponent
{
    /// <summary>Raised when the network's SDK has started.</summary>
    public Action OnInit { get; set; }

    public abstract bool Initiated { get; }
    public abstract Type VideoType { get; }
    public abstract Type InterstitialType { get; }
    public abstract Type BannerType { get; }

    public virtual void SetTracking() { }
    public abstract void Init(string key);
}
