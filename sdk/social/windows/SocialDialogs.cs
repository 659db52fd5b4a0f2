namespace Vantor.SDK;

/// <summary>The questions and messages that several social windows share.</summary>
static class SocialDialogs
{
    public static void AskToRemove(string title, string text, string confirm, Action remove) =>
        GUIController.ShowDialog(title, [GUIController.AddTextLabel(text), GUIController.AddButtonRed(confirm, remove)]);

    public static void AskToConfirm(string title, string text, string confirm, string cancel, Action action) => GUIController.ShowDialog(title,
        [GUIController.AddTextLabel(text), GUIController.AddButtonRed(confirm, action), GUIController.AddButtonDefault(cancel, null)]);

    public static void ShowRequestSent() => Messages.Show("friends_request_sent".Localize(), 2);

    public static void ShowFriendsFailure() => Messages.Show("friends_fail".Localize(), 3);
}
