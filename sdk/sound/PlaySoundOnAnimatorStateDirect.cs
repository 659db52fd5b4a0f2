namespace Vantor.SDK;

/// <summary>Lets animation events play recordings on a source of the object, bypassing categories and sound switches.</summary>
public class PlaySoundOnAnimatorStateDirect : SceneComponent
{
    [Stored] SoundSource source;

    public void Play(SoundClip clip) => source.PlayOnce(clip);
}
