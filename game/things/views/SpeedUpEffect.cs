namespace Vantor.Game;

/// <summary>Plays an effect after a listed video, and when a job ends in a building that a listed window shows.</summary>
public class SpeedUpEffect : SceneComponent
{
    [Stored, Description("where the effect always plays; left out, at the building or in the middle of the screen")]
    Transform effectTarget;

    [Stored, Description("a name in content/effects")]
    string effectName = "";

    [Stored, Description("the effect plays after a video with one of these tags")] string[] adTags = [];
    [Stored, Description("the effect plays when a job ends in a building that one of these windows shows")] TypeSerialized[] windows = [];

    Type[] windowTypes;

    public void PlayEffect(Transform target)
    {
        if (effectTarget != null)
            target = effectTarget;
        Effects.Play(target != null ? target.Position : GameCamera.PointViewport2World(new(0.5f, 0.5f)), effectName);
    }

    protected override void WhenCreated() => windowTypes = Array.ConvertAll(windows, static window => window.Type);

    protected override void WhenEnabled()
    {
        if (adTags.Length > 0)
            AdsVantor.OnVideoShown += OnVideoShown;
        if (windows.Length > 0)
            ComponentJobQueueData.OnGlobalProduceFinish += OnJobFinished;
    }

    protected override void WhenDisabled()
    {
        AdsVantor.OnVideoShown -= OnVideoShown;
        ComponentJobQueueData.OnGlobalProduceFinish -= OnJobFinished;
    }

    void OnVideoShown(bool isWatched, string tag, string network)
    {
        if (isWatched && Array.IndexOf(adTags, tag) >= 0)
            PlayEffect(null);
    }

    void OnJobFinished(ComponentJobQueueData queue, EntityJob job)
    {
        if (GUIManager.GetOpened(windowTypes) is ITargetedWindow window && window.GetTargets() is { } targets && targets.Contains(queue.Entity))
            PlayEffect(queue.Entity.ViewObjectTransform);
    }
}
