/*
 * Hands an animation clip to the mixer of ClipTrack, which reads it from Run, samples it and wraps
 * the time of loops.
 */
namespace Vantor.Engine;

/// <summary>An <see cref="AnimClip"/> on a <see cref="ClipTrack"/>.</summary>
public sealed class AnimTrackClip : TrackClip
{
    public AnimClip? Clip;

    public override float duration => Clip == null ? 1 : Clip.Length;
    public override TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner) => new Run { Clip = Clip };

    internal sealed class Run : TrackBehaviour
    {
        public AnimClip? Clip;
    }
}
