/*
 * Counts watched videos through AdsVantor.OnVideoShown and compares the count with the goal in
 * Refresh. Deserialize only restores the count, so it has to run before OnInit for saved progress
 * to be taken up there.
 */
namespace Vantor.SDK;

/// <summary>Becomes true when the player has watched a number of rewarded videos, of any tag.</summary>
public class ConditionViewAds : ConditionProgressable
{
    const string CountKey = "watched_ads";

    public int watchAdsCount;

    int watchedCount;

    public override JsonObject Serialize() => new() { [CountKey] = watchedCount };

    public override void Deserialize(JsonObject _data) => watchedCount = _data.Get(CountKey, 0);

    public override void ResetCondition() => watchedCount = 0;

    public override List<string> GetLocalizationParams() => [watchAdsCount.ToString()];

    protected override void OnInit()
    {
        // A goal already reached needs no further videos.
        if (watchedCount < watchAdsCount)
            AdsVantor.OnVideoShown += OnVideoShown;
        Refresh();
    }

    protected override void OnDeInit() => AdsVantor.OnVideoShown -= OnVideoShown;

    void OnVideoShown(bool isWatched, string tag, string network)
    {
        if (IsTrue || !isWatched)
            return;
        watchedCount++;
        Refresh();
    }

    void Refresh()
    {
        TargetValue = watchAdsCount;
        CurrentValue = watchedCount;
        // With a goal of 3 and a saved count of 2, one more video makes it true; a goal of 0 is
        // met at once.
        IsTrue = watchedCount >= watchAdsCount;
    }
}
