namespace Vantor.Engine;

/// <summary>What a track or a clip does while its timeline plays.</summary>
public class TrackBehaviour
{
    /// <summary>Called when the clip starts, or for a track when the timeline starts.</summary>
    public virtual void OnBehaviourPlay(TimelineGraph graph) { }

    /// <summary>Called in every frame while the clip runs, or for a track while the timeline runs.</summary>
    public virtual void ProcessFrame(in TrackFrame info) { }

    /// <summary>Called when the clip ends, or when the timeline is paused or stopped during it.</summary>
    public virtual void OnPause(TimelineGraph graph) { }

    /// <summary>Called when the timeline ends, even if the clip was never reached.</summary>
    public virtual void OnGraphStop(TimelineGraph graph) { }
}
