namespace Vantor.SDK;

/// <summary>Plays a timeline on the first entity target that has a timeline player. That gets its own timeline back afterwards.</summary>
public class TutorialActionPlayCutsceneAtTarget : TutorialAction
{
    public Timeline Timeine;
    public bool WaitForComplete = true;

    protected override void Begin()
    {
        var player = this.TargetViews().ConvertAll(view => view.Get<TimelinePlayer>()).Find(found => found != null);
        if (player == null || Timeine == null)
        {
            EngineLog.Error($"{ObjectName} has no timeline to play, or found no timeline player on its targets", this);
            Complete();
            return;
        }
        var (run, originalAsset) = (RunId, player.Asset);
        player.Asset = Timeine;
        player.Stopped += Stopped;
        player.Play();
        if (!WaitForComplete)
            Complete();

        void Stopped(TimelinePlayer _)
        {
            player.Stopped -= Stopped;
            player.Asset = originalAsset;
            if (run == RunId)
                Complete();
        }
    }
}
