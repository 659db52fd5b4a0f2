namespace Vantor.SDK;

/// <summary>Asks about the offline mode. Confirming only closes the windows: nothing in the game switches that mode.</summary>
public class UIOfflineButton : SceneComponent
{
    [Stored] Button _button;

    [Stored, Description("a text of the dialog while the game is online")]
    StringLocale _title = new(), _text = new(), _confirm = "confirm", _cancel = "cancel";

    [Stored, Description("a text of the dialog in offline mode")]
    StringLocale _title_on = new(), _text_on = new(), _confirm_on = "confirm", _cancel_on = "cancel";

    public void OnClick()
    {
        if (NetworkController.OfflineMode)
            SocialDialogs.AskToConfirm(_title_on, _text_on, _confirm_on, _cancel_on, CloseWindows);
        else
            SocialDialogs.AskToConfirm(_title, _text, _confirm, _cancel, CloseWindows);
    }

    protected override void WhenCreated() => _button.Clicks.Add(OnClick);

    protected override void WhenDestroyed() => _button.Clicks.Remove(OnClick);

    static void CloseWindows() => GUIManager.Instance.CloseAllWindows(false);
}
