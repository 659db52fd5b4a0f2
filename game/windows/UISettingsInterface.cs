using System.ComponentModel;

namespace Vantor.Game;

/// <summary>The player's settings. Switches are in mode 0 while on; of several choices the present one is in mode 1.</summary>
public sealed class UISettingsInterface : WindowBase
{
    [Stored] ModeSwitcher soundButton, musicButton;

    [Stored, Description("the choices, named like their values")]
    Transform languages, frameRates;

    public void ToggleSound()
    {
        SoundManager.ToggleSound(!SoundManager.sfx);
        Refresh();
    }

    public void ToggleMusic()
    {
        SoundManager.ToggleMusic(!SoundManager.music);
        Refresh();
    }

    public void ChooseLanguage(LanguageCode language)
    {
        Language.SwitchLanguage(language);
        Refresh();
    }

    /// <param name="rate">-1 lets the machine decide.</param>
    public void ChooseFrameRate(int rate)
    {
        GameCamera.Instance.TargetFPS = rate;
        PlayerPrefs.TrySave();
        Refresh();
    }

    public override void OnOpen() => Refresh();

    void Refresh()
    {
        soundButton.Mode = SoundManager.sfx ? 0 : 1;
        musicButton.Mode = SoundManager.music ? 0 : 1;
        Choose(languages, Language.CurrentLanguage.ToString());
        if (GameCamera.Instance != null)
            Choose(frameRates, GameCamera.Instance.IsFPSDynamic ? "Auto" : GameCamera.Instance.TargetFPS.ToString());
    }

    static void Choose(Transform choices, string name)
    {
        for (var i = 0; i < choices.ChildCount; i++)
        {
            var choice = choices.Child(i).SceneObject;
            choice.Get<ModeSwitcher>().Mode = choice.ObjectName == name ? 1 : 0;
        }
    }
}
