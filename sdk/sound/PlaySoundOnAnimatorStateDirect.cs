namespace Vantor.SDK;

/// <summary>Lets the events of animations play recordings on a source of the object, past categories and switches.</summary>
public class PlaySoundOnAnimatorStateDirect : SceneComponent
{
    [Stored] SoundSource source;

    public void Play(SoundClip clip) => source.PlayOnce(clip);
}
