namespace Vantor.SDK;

/// <summary>Lowers the music while a cut scene needs the ear; between its clips the music has its own volume.</summary>
public class TimelineBGMVolumeTrack : Track
{
    public override TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount) => new TimelineBGMVolumeMixerPlayable();
}
