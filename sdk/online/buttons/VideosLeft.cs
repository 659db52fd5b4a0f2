namespace Vantor.SDK;

/// <summary>Shows on a video button how many more of its videos there are today, so that the player can keep them for what matters.</summary>
public class VideosLeft : SceneComponent
{
    [Stored, Description("the ad tag of the videos")] string actionId = "";
    [Stored] Text count;

    protected override void WhenEnabled()
    {
        AdsVantor.OnVideoShown += Refresh;
        Refresh(true, actionId, null);
    }

    protected override void WhenDisabled() => AdsVantor.OnVideoShown -= Refresh;

    void Refresh(bool isWatched, string tag, string network) => count.text = $"{AdsVantor.GetLeftCount(actionId)}";
}
