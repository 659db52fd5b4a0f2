namespace Vantor.SDK;

/// <summary>Mutes the sound effects, or lets them be heard again.</summary>
public class TutorialActionSFX : TutorialAction
{
    public bool MuteSFX;

    [Sound, Description("played when the effects are back; optional")]
    public string Sound = "";

    protected override void Begin()
    {
        SoundManager.ForceMute(MuteSFX);
        if (!MuteSFX)
            SDK.Sound.Play(Sound);
        Complete();
    }
}
