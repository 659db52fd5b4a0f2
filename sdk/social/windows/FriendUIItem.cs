namespace Vantor.SDK;

/// <summary>One player in the friends window, with the buttons that fit the friendship.</summary>
public class FriendUIItem : GUIItem
{
    [Stored] TextureImage avatar;
    [Stored] Text level, nickname;
    [Stored] Button deleteFriend, acceptFriend, inviteFriend;
    [Stored] StringLocale deleteTitleTag = new(), deleteTextTag = new(), deleteConfirmButtonTag = new();
    [Stored, Description("its modes are inviting, invited, new, reject and active")] ModeSwitcher mode;
    [Stored, Description("the summary of the newest saved copy; may be left out")] UIInfoItems info;

    uint id;
    string avatarName;

    public void Init(Profile profile, bool deleteMode = false)
    {
        Init();
        (id, avatarName) = (profile.Id, profile.Avatar);
        nickname.RichText = false;
        nickname.text = Profile.NameOf(profile);
        UIAvatarView.Show(avatar, () => avatarName);
        if (profile.PalState != Friendship.STATE_DELETE)
            mode.SetMode(profile.PalState switch
            {
                Friendship.STATE_INIT => profile.PalOwner ? "inviting" : "invited",
                Friendship.STATE_NEW => "new",
                Friendship.STATE_REJECT => "reject",
                _ => "active",
            });
        if (info != null)
        {
            var summary = profile.haveSaves ? profile.Saves[0].Data : [];
            info.SceneObject.SetActive(summary.Count > 0);
            info.Init(summary);
        }
        level.text = profile.Level.ToString();
    }

    public void AddFriend() => ReportFailure(PlayerFriends.Current.AddFriend(id), SocialDialogs.ShowRequestSent);

    public void AcceptFriend() => ReportFailure(PlayerFriends.Current.AcceptFriendship(id));

    public void DeleteFriend()
    {
        // A new list may give this row to another friend while the dialog is open.
        var friend = id;
        SocialDialogs.AskToRemove(deleteTitleTag, deleteTextTag, deleteConfirmButtonTag, () => ReportFailure(PlayerFriends.Current.DeleteFriend(friend)));
    }

    protected override void WhenCreated()
    {
        deleteFriend.Clicks.Add(DeleteFriend);
        acceptFriend.Clicks.Add(AcceptFriend);
        inviteFriend.Clicks.Add(AddFriend);
    }

    static async void ReportFailure(Task<bool> request, Action succeeded = null)
    {
        if (await request)
            succeeded?.Invoke();
        else
            SocialDialogs.ShowFriendsFailure();
    }
}
