/*
 * Creates each playable from a copy of the template; unlike an animator clip, it needs no Init
 * from its track.
 */
namespace Vantor.SDK;

/// <summary>A clip of a <see cref="TimescaleTrack"/>.</summary>
public class TimescalePlayableAsset : TrackClip
{
    public TimescaleClipPlayable template = new();

    public override ClipCapabilities capabilities => ClipCapabilities.None;

    public override TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner) => StoredFields.Copy(template);
}
