namespace Vantor.Game;

/// <summary>Asks whether the player wants to leave, under the banner of another game. The back key opens it when there is nothing to close.</summary>
public class QuitWindow : BannerRouterWindow
{
    [Stored] Button closeButton, moreAppsButton, quitButton;

    [Stored, Description("the back key quits while the window is open")]
    bool quitOnReturn;

    [Stored, Description("with quitOnReturn, a message says so when the window opens")]
    bool showQuitCaution;

    public void ReturnHandler(bool wasAnyWindowOpened)
    {
        if (IsOpened && quitOnReturn)
        {
            NativeTools.QuitApplication();
            return;
        }
        if (wasAnyWindowOpened || Map.CurrentMode == Map.MapControlMode.Drag)
            return;
        if (Player.Active != Player.Current)
            Player.Current.Load();
        else if (Open() && quitOnReturn && showQuitCaution)
            Messages.Show("back_button_text".Localize(), 1);
    }

    public void MoreAppsButtonClick() => Close(true);

    protected override bool TryClose() => !quitOnReturn;

    /// <summary>It needs the server of promotions. While that has sent no banner, the window asks without one.</summary>
    protected override bool TryOpen()
    {
        if (string.IsNullOrEmpty(NetworkConfig.ContentServerUrl))
            return false;
        LoadBanner();
        return true;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        closeButton.Clicks.Add(() => Close(true));
        quitButton.Clicks.Add(NativeTools.QuitApplication);
        moreAppsButton.Clicks.Add(MoreAppsButtonClick);
        GUIManager.OnReturn += ReturnHandler;
    }

    protected override void WhenDestroyed()
    {
        GUIManager.OnReturn -= ReturnHandler;
        base.WhenDestroyed();
    }
}
