namespace Vantor.Engine;

/// <summary>What a track or a clip does while its timeline plays.</summary>
public class TrackBehaviour
{
    /// <summary>The clip is reached; for a track: the timeline starts.</summary>
    public virtual void OnBehaviourPlay(TimelineGraph graph) { }

    /// <summary>Every frame while the clip runs; for a track: while the timeline does.</summary>
    public virtual void ProcessFrame(in TrackFrame info) { }

    /// <summary>The clip is over, or the timeline was paused or stopped in it.</summary>
    public virtual void OnPause(TimelineGraph graph) { }

    /// <summary>The timeline has ended, whether the clip was reached or not.</summary>
    public virtual void OnGraphStop(TimelineGraph graph) { }
}
