namespace Vantor.SDK;

/// <summary>Lowers the music during a cut scene. Between the track's clips the music plays at its normal volume.</summary>
public class TimelineBGMVolumeTrack : Track
{
    public override TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount) => new TimelineBGMVolumeMixerPlayable();
}
