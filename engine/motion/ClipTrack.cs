namespace Vantor.Engine;

/// <summary>A track of animation clips for the object that is bound to it.</summary>
public sealed class ClipTrack : Track
{
    public override TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount) => new Mixer(graph.Player.GetBinding(this) switch
    {
        SceneObject target => target,
        SceneComponent component => component.SceneObject,
        _ => owner,
    });

    /// <summary>Shows the clip of the greatest weight; where two blend, it fades from one to the other.</summary>
    sealed class Mixer(SceneObject target) : TrackBehaviour
    {
        readonly Pose pose = new(target);
        AnimClip? shown;

        public override void ProcessFrame(in TrackFrame info)
        {
            TrackInput? best = null;
            foreach (var input in info.Inputs)
                if (input.Weight > 0 && (best == null || input.Entry.Start > best.Entry.Start))
                    best = input;
            if (best?.Behaviour is not AnimTrackClip.Run { Clip: { } clip })
                return;
            if (!ReferenceEquals(clip, shown))
                pose.Hold(clip);
            shown = clip;
            float time = info.Time - best.Entry.Start;
            pose.Sample(clip, clip.Loop ? time % clip.Length : time);
            if (best.Weight < 1)
                pose.Fade(best.Weight);
            pose.Write();
        }
    }
}
