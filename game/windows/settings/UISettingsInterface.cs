/*
 * Binds each button and switch to its handler once, on creation, and sets their look from the
 * current settings on every opening. The toggles change the setting in the sound, vibration or
 * advertising manager and redraw their switch; the window keeps no copy of these values. Turning
 * advertising on or off may first ask in a dialog.
 */
namespace Vantor.Game;

/// <summary>The player's switches, the links and the help button. A link whose address is not set is not shown.</summary>
public partial class UISettingsInterface : WindowBase
{
    [Stored, MayBeLeftOut]
    Button forumButton, helpButton, policyButton, termsOfServiceButton, infoButton, websiteButton;

    [Stored, Description("a switch with a button, in mode 0 while it is on")]
    ModeSwitcher soundButton, musicButton;

    [Stored, MayBeLeftOut, Description("a switch with a button, in mode 0 while it is on")]
    ModeSwitcher vibrationButton, adsButton;

    [Stored, Description("a text key of the dialog that switches advertising on or off")]
    string setOnTitle = "ad_title", setOnText = "ad_on", setOffTitle = "ad_title", setOffText = "ad_off";

    [Stored, MayBeLeftOut, Description("its modes are named after platform types")]
    ModeSwitcher platformModeSwitcher;

    public void ToggleSound()
    {
        // Shows the coming state, so it negates the value while that is still the old one. Calling
        // it after the toggle would show the opposite.
        ShowSwitch(soundButton, !SoundManager.sfx);
        SoundManager.ToggleSound(!SoundManager.sfx);
    }

    public void ToggleMusic()
    {
        ShowSwitch(musicButton, !SoundManager.music);
        SoundManager.ToggleMusic(!SoundManager.music);
    }

    public void ToggleVibration()
    {
        VibrationManager.Instance.VibrationActive = !VibrationManager.Instance.VibrationActive;
        // Here the value has been changed already and is read back, so it is not negated.
        ShowSwitch(vibrationButton, VibrationManager.Instance.VibrationActive);
    }

    /// <summary>Only a paying player can switch interstitials off. Others are led to the bank.</summary>
    public void ToggleAds()
    {
        // There are three cases. If interstitials are off, a confirmed dialog turns them on. If
        // they are on, a paying player turns them off at once, and anyone else is asked and then
        // sent to the bank for gems.
        if (InterstitialsVantor.Disabled)
            AskAboutAds(setOnTitle, setOnText, () =>
            {
                InterstitialsVantor.Disabled = false;
                // The confirm button is pressed after ToggleAds has returned, so the switch has to
                // be redrawn here as well.
                ShowAdsSwitch();
            });
        else if (PlayerValue.Current.isPaying)
            InterstitialsVantor.Disabled = true;
        else
            AskAboutAds(setOffTitle, setOffText, static () => GUIController.ShowBank(PlayerItems.Current.Gems.id));
        // Reads the setting back. While a dialog waits for its answer nothing has changed, and the
        // switch keeps its position.
        ShowAdsSwitch();
    }

    public void OpenPolicy() => NativeTools.OpenURL(NetworkConfig.PrivacyPolicyURL);
    public void OpenTermsOfService() => NativeTools.OpenURL(NetworkConfig.LicenceAgreementURL);
    public void OpenWebsite() => NativeTools.OpenURL(NetworkConfig.WebsiteURL);
    public void OpenSystemInfo() => GetElement<UISystemInfo>().Show(CurrentBundle.fullInfo);

    /// <summary>The game has no forum, so this does nothing.</summary>
    public void Forums() { }

    public override void OnOpen()
    {
        // Read anew on each opening, because the settings can change while the window is closed.
        ShowSwitch(soundButton, SoundManager.sfx);
        ShowSwitch(musicButton, SoundManager.music);
        ShowSwitch(vibrationButton, VibrationManager.Instance.VibrationActive);
        ShowAdsSwitch();
        ShowIfSet(helpButton, NetworkConfig.HelpEmail);
        ShowIfSet(policyButton, NetworkConfig.PrivacyPolicyURL);
        ShowIfSet(termsOfServiceButton, NetworkConfig.LicenceAgreementURL);
        ShowIfSet(websiteButton, NetworkConfig.WebsiteURL);
    }

    protected override void WhenCreated()
    {
        forumButton.Clicks.Add(Forums);
        helpButton.Clicks.Add(Help);
        policyButton.Clicks.Add(OpenPolicy);
        termsOfServiceButton.Clicks.Add(OpenTermsOfService);
        infoButton.Clicks.Add(OpenSystemInfo);
        websiteButton.Clicks.Add(OpenWebsite);
        Bind(soundButton, ToggleSound);
        Bind(musicButton, ToggleMusic);
        Bind(vibrationButton, ToggleVibration);
        Bind(adsButton, ToggleAds);
        // A platform without a mode of its own gets the one named NONE.
        if (!platformModeSwitcher.SetMode(CurrentBundle.platform.ToString()))
            platformModeSwitcher.SetMode(nameof(PlatformType.NONE));
    }

    static void Bind(ModeSwitcher widget, Action handler)
    {
        // A switch without a Button on its own object gets no handler and only shows its state.
        if (widget.SceneObject.Get<Button>() is { } button)
            button.Clicks.Add(handler);
    }

    /// <summary>
    /// Mode 0 means on and 1 means off, so the modes in the scene must keep that order.
    /// </summary>
    static void ShowSwitch(ModeSwitcher widget, bool isOn) => widget.Mode = isOn ? 0 : 1;

    static void ShowIfSet(Button button, string address) => button.SceneObject.SetActive(!string.IsNullOrEmpty(address));

    static void AskAboutAds(string title, string text, Action onConfirm) => GUIController.ShowDialog(title.Localize(),
    [
        GUIController.AddTextLabel(text.Localize()),
        GUIController.AddButtonBlue("confirm".Localize(), onConfirm),
        GUIController.AddButtonRed("cancel".Localize(), null),
    ]);

    /// <summary>An active effect may keep advertising off, whatever the player has chosen.</summary>
    void ShowAdsSwitch() => ShowSwitch(adsButton, !InterstitialsVantor.Disabled);
}
