namespace Vantor.SDK;

/// <summary>A track whose clips slow the game down or speed it up.</summary>
public class TimescaleTrack : Track
{
    const float LeastSpeed = 0.1f;

    public override TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount)
    {
        // A clip that stops the time would otherwise never reach its own end.
        graph.LeastSpeed = LeastSpeed;
        return base.CreateTrackMixer(graph, owner, inputCount);
    }
}
