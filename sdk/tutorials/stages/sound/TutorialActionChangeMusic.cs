/*
 * Passes the name to the sound manager and completes at once, without waiting for the fade.
 */
namespace Vantor.SDK;

/// <summary>Fades over to other music.</summary>
public class TutorialActionChangeMusic : TutorialAction
{
    [Sound, Description("without one, the music of the scene")]
    public string musicName;

    protected override void Begin()
    {
        SoundManager.instance.ChangeMusic(musicName);
        Complete();
    }
}
