namespace Vantor.SDK;

/// <summary>Signs in to one social network, or out of it after a question.</summary>
public class UIItemSocialButton : GUIItem
{
    public enum StatusModes { Off = 0, On = 1 }

    [Stored] Button button;
    [Stored] Image icon;
    [Stored, Description("mode 1 while the player is signed in")] ModeSwitcher statusSwitcher;
    [Stored, MayBeLeftOut, Description("mode 1 for a network that signs in by itself")] ModeSwitcher loginSwitcher;
    [Stored, Description("a text of the dialog that refuses in offline mode")] StringLocale title = "offline_title", msg = "offline_msg";

    SocialWrapper social;

    public void Init(SocialWrapper wrapper)
    {
        Init();
        Unsubscribe();
        social = wrapper;
        icon.Sprite = DBSocialIcons.GetIcon(wrapper.GetKey());
        SocialWrapper.OnLogin += CheckStatus;
        SocialWrapper.OnLogout += CheckStatus;
        NetworkController.OnModeChange += OnOfflineModeChange;
        button.Clicks.Add(Login);
        CheckStatus(wrapper);
    }

    public override void Deinit()
    {
        base.Deinit();
        Unsubscribe();
    }

    public void CheckStatus(SocialWrapper wrapper)
    {
        if (wrapper != null && wrapper == social)
            statusSwitcher.Mode = (int)(wrapper.isLoggedIn ? StatusModes.On : StatusModes.Off);
    }

    public void Login()
    {
        if (NetworkController.OfflineMode)
            GUIController.ShowDialog(title, [GUIController.AddTextLabel(msg), GUIController.AddButtonConfirm(null)]);
        else if (!social.isLoggedIn)
            social.Login();
        else
            SocialDialogs.AskToConfirm("warning".Localize(), "logout_ask".Localize(), "confirm".Localize(), "cancel".Localize(), social.Logout);
    }

    protected override void WhenEnabled()
    {
        CheckStatus(social);
        Delay.Call(() =>
        {
            if (social != null)
                loginSwitcher.Mode = social.IsAutoLogin() ? 1 : 0;
        });
    }

    protected override void WhenDestroyed() => Unsubscribe();

    void OnOfflineModeChange()
    {
        if (NetworkController.OfflineMode && social.isLoggedIn)
            social.Logout();
    }

    void Unsubscribe()
    {
        SocialWrapper.OnLogin -= CheckStatus;
        SocialWrapper.OnLogout -= CheckStatus;
        NetworkController.OnModeChange -= OnOfflineModeChange;
        button.Clicks.Clear();
    }
}
