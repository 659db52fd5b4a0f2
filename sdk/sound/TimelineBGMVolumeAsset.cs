namespace Vantor.SDK;

public class TimelineBGMVolumeAsset : TrackClip
{
    [Description("the part of the music's volume that is left, from 0 to 1")]
    public float Volume;

    public override TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner) => new TimelineBGMVolumePlayable { Volume = Volume };
}
