/*
 * Starts one sound when its timeline behaviour begins to play. Init has to come first, because
 * OnBehaviourPlay reads the owner to find the place.
 */
namespace Vantor.SDK;

public class AudioFXPlayable : TrackBehaviour
{
    public Sound.Reference Sound;

    [Description("where it comes from, seen from the timeline's object; mirrored with it")]
    public Vector3 Position;

    public float Volume = 1;
    public float Pitch = 1;

    Transform owner, source;

    /// <param name="source">The object that the sound comes from, in place of the position; may be null.</param>
    public void Init(Transform owner, Transform source) => (this.owner, this.source) = (owner, source);

    public override void OnBehaviourPlay(TimelineGraph graph)
    {
        var sound = Sound.Entry;
        if (sound == null)
            return;
        // Only X is mirrored, when the owner's scale X is 0 or below: (2, 1, 0) becomes (-2, 1,
        // 0).
        var offset = owner.LocalScale.X > 0 ? Position : Position with { X = -Position.X };
        var playing = sound.Play(source != null ? source.Position : owner.Position + offset, volume: Volume);
        // Multiplied, because Play has already set the sub item's pitch.
        if (playing != null)
            playing.Primary.Pitch *= Pitch;
    }
}
