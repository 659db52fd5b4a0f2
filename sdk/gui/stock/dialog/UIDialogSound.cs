namespace Vantor.SDK;

/// <summary>Changes the music for as long as the dialog is shown.</summary>
public class UIDialogSound : UIDialogPart
{
    UIDialog.Sound info;

    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        info = (UIDialog.Sound)data;
        if (IsActiveAndEnabled)
            ChangeMusic(info.SoundId);
    }

    protected override void WhenEnabled()
    {
        if (info != null)
            ChangeMusic(info.SoundId);
    }

    protected override void WhenDisabled() => ChangeMusic(null);

    static void ChangeMusic(string soundId)
    {
        if (SoundManager.instance != null)
            SoundManager.instance.ChangeMusic(soundId);
    }
}
