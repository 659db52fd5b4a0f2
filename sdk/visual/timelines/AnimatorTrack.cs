/*
 * Finds the animator bound to the track while the mixer is created, and passes it with the default
 * state to each animator clip.
 */
namespace Vantor.SDK;

/// <summary>A track whose clips put the bound animator into their states.</summary>
public class AnimatorTrack : Track
{
    [Description("the state to which the animator returns after each clip")]
    public string defaultState = "";

    public override TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount)
    {
        // A bound Animator is taken as it is, a component is searched through its object. Other
        // bindings give null, with which the clips do nothing.
        var animator = graph.Player.GetBinding(this) switch
        {
            Animator bound => bound,
            SceneComponent component => component.SceneObject.GetBelow<Animator>(true),
            SceneObject target => target.GetBelow<Animator>(true),
            _ => null,
        };
        foreach (var clip in Clips)
            if (clip.Asset is AnimatorPlayableAsset asset)
                asset.Init(animator, defaultState);
        return base.CreateTrackMixer(graph, owner, inputCount);
    }
}
