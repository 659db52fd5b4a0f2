namespace Vantor.SDK;

/// <summary>Waits until a rewarded video of the tag is ready.</summary>
public class TutorialConditionVideoLoaded : TutorialCondition
{
    public string adTag = "";

    protected override void Begin()
    {
        AdsVantor.OnVideoReady += Check;
        Check();
    }

    protected override void End() => AdsVantor.OnVideoReady -= Check;

    void Check()
    {
        if (AdsVantor.RewardVideoReady(adTag))
            Complete();
    }
}
