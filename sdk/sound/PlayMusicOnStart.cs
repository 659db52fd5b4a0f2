namespace Vantor.SDK;

/// <summary>Plays music when its object starts, regardless of what the <see cref="SoundManager"/> plays.</summary>
public class PlayMusicOnStart : SceneComponent
{
    [Stored, Sound] string audioID = "";

    protected override void WhenStarted() => Sound.Play(audioID);
}
