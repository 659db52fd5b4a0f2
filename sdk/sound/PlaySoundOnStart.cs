namespace Vantor.SDK;

/// <summary>Plays a sound at its object's position when the object appears or disappears.</summary>
public class PlaySoundOnStart : SceneComponent
{
    const float FadeOut = 1;

    [Stored, Sound] string audioID = "";
    [Stored, StoredAs("PlayOnStart")] bool playOnStart;
    [Stored, StoredAs("PlayOnEnable")] bool playOnEnable;
    [Stored, StoredAs("PlayOnDisable")] bool playOnDisable;
    [Stored, StoredAs("StopOnDisable")] bool stopOnDisable;

    SoundObject sound;

    protected override void WhenStarted()
    {
        if (playOnStart)
            Play();
    }

    protected override void WhenEnabled()
    {
        if (playOnEnable)
            Play();
    }

    protected override void WhenDisabled()
    {
        if (playOnDisable)
            Play();
        if (!stopOnDisable)
            return;
        if (sound != null && sound.IsPlaying)
        {
            // The sound would be cut off if it stayed a child of this object.
            sound.Transform.SetParent(null, true);
            sound.Stop(FadeOut);
        }
        sound = null;
    }

    void Play()
    {
        if (!string.IsNullOrEmpty(audioID))
            sound = Sound.Play(audioID, Transform);
    }
}
