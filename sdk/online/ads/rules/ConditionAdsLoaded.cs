namespace Vantor.SDK;

/// <summary>Becomes true when a rewarded video of the tag is ready, and stays true.</summary>
public class ConditionAdsLoaded : Condition
{
    public string adsTag = "";

    protected override void OnInit()
    {
        AdsVantor.OnVideoReady += Refresh;
        Refresh();
    }

    protected override void OnDeInit() => AdsVantor.OnVideoReady -= Refresh;

    void Refresh()
    {
        if (AdsVantor.RewardVideoReady(adsTag))
            IsTrue = true;
    }
}
