namespace Vantor.SDK;

/// <summary>Lets the events of animations play sounds where the object is.</summary>
public class PlaySoundOnAnimatorState : SceneComponent
{
    public void Play(string name) => Sound.Play(name, Transform.Position);

    public void PlaySound(string name) => Play(name);

    public void PlayClip(SoundClip clip) => PlayClip(clip, 0);

    /// <summary>Stops a copy that still plays.</summary>
    public void PlayClipInstance(SoundClip clip) => PlayClip(clip, 1);

    static void PlayClip(SoundClip clip, int maxInstanceCount)
    {
        if (clip != null)
            Sound.Play(clip, maxInstanceCount: maxInstanceCount);
    }
}
