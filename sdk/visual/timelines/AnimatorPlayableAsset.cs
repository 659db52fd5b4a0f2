/*
 * Keeps the animator and default state that the track passes to Init, and hands both to a copy of
 * the template for each playable. Init therefore has to come before CreatePlayable.
 */
namespace Vantor.SDK;

/// <summary>A clip of an <see cref="AnimatorTrack"/>.</summary>
public class AnimatorPlayableAsset : TrackClip
{
    public AnimatorClipPlayable template = new();

    Animator animator;
    string defaultState;

    public override ClipCapabilities capabilities => ClipCapabilities.Looping;

    public void Init(Animator animator, string defaultState) => (this.animator, this.defaultState) = (animator, defaultState);

    public override TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner)
    {
        var playable = StoredFields.Copy(template);
        playable.Init(animator, defaultState);
        return playable;
    }
}
