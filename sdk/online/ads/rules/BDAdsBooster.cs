namespace Vantor.SDK;

/// <summary>A boost for watching a video, to bind to a button. Its own value becomes true when the boost was earned.</summary>
public class BDAdsBooster : BDBool, IViewModel, IInitialize
{
    [Description("the ad tag of the video")] public string ActionID = "";

    public BDAdsBooster() => BoostAction.Value = () => Boost();
    public BDAdsBooster(string actionID) : this() => ActionID = actionID;

    public BDBool CanBoost { get; } = new();
    public BDAction BoostAction { get; } = new();

    /// <summary>Holds what happens when the boost was earned.</summary>
    public BDAction OnBoosted { get; } = new();

    public void Init()
    {
        DeInit();
        AdsVantor.OnVideoReady += UpdateCanBoost;
        UpdateCanBoost();
    }

    public void DeInit() => AdsVantor.OnVideoReady -= UpdateCanBoost;

    public void Reset()
    {
        Value = false;
        UpdateCanBoost();
    }

    public void Boost(Action onBoost = null)
    {
        if (!Value)
            AdsVantor.ShowRewardVideo(isWatched => OnVideoEnded(isWatched, onBoost), ActionID);
    }

    void UpdateCanBoost() => CanBoost.Value = !Value && AdsVantor.RewardVideoReady(ActionID);

    void OnVideoEnded(bool isWatched, Action onBoost)
    {
        if (!isWatched)
        {
            Messages.Show("ads_skipped".Localize(), 1);
            return;
        }
        CanBoost.Value = false;
        Value = true;
        OnBoosted.Value.Execute();
        onBoost.Execute();
    }
}
