namespace Vantor.SDK;

/// <summary>Sounds of a cut scene, each an <see cref="AudioFX"/>.</summary>
public class AudioFXTrack : Track
{
    public override TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount)
    {
        foreach (var clip in Clips)
            clip.DisplayName = ((AudioFX)clip.Asset).Settings.Sound.Entry is { } sound && sound != null ? sound.ObjectName : "None";
        return new();
    }
}
