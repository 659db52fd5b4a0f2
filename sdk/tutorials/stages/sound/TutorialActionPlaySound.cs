namespace Vantor.SDK;

/// <summary>Plays a sound and does not wait for it.</summary>
public class TutorialActionPlaySound : TutorialAction
{
    [Sound]
    public string SoundName;

    protected override void Begin()
    {
        Sound.Play(SoundName);
        Complete();
    }

    protected override string Autoname() => "PlaySound: " + SoundName;
}
