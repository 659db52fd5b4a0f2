namespace Vantor.SDK;

/// <summary>Shows the player's number, and asks another player to be a friend by theirs.</summary>
public class UIFriendInvite : WindowBase
{
    [Stored, Description("{0} is the player's number")] UILocale idText;
    [Stored] EnhancedButton shareButton, searchButton;
    [Stored] EditableText searchText;
    [Stored, Description("gets a button for each social network that can invite")] GUIList list;
    [Stored] ShowIf socialsPanel;
    [Stored] StringLocale intoClipBoard = new();

    bool palRes;

    public override void OnOpen()
    {
        idText.UpdateData(PlayerNetwork.CurrentProfileId.ToString());
        socialsPanel.SceneObject.SetActive(true);
        list.Clear();
        foreach (var wrapper in SocialManager.Socials)
            if (wrapper.IsSupported(SocialFunction.Invite))
                list.GetItem<UIInviteButton>().Init(wrapper);
    }

    protected override void WhenCreated()
    {
        shareButton.OnTap += Share;
        searchButton.OnTap += Search;
    }

    void Share(bool isPress)
    {
        if (!isPress || !IsOpened)
            return;
        App.Clipboard = PlayerNetwork.CurrentProfileId.ToString();
        Messages.Show(intoClipBoard, 1);
    }

    void Search(bool isPress)
    {
        if (!isPress || !IsOpened)
            return;
        if (!uint.TryParse(searchText.Text, out var friendId) || friendId == 0)
        {
            SocialDialogs.ShowFriendsFailure();
            return;
        }
        palRes = false;
        Close();
        Delay.CallIn(() => GUIController.ShowAwaitUI(async () => palRes = await PlayerFriends.Current.AddFriend(friendId), ShowResult, null), 0.5f);
    }

    void ShowResult()
    {
        if (!palRes)
        {
            SocialDialogs.ShowFriendsFailure();
            return;
        }
        Open<UIFriends>();
        SocialDialogs.ShowRequestSent();
    }
}
