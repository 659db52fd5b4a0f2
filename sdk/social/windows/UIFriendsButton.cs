namespace Vantor.SDK;

/// <summary>Shows on the friends button how many players wait for an answer.</summary>
public class UIFriendsButton : ProfileView
{
    [Stored, Description("is shown while somebody waits")] SceneObject indicator;
    [Stored] Text text;

    public void UpdateState()
    {
        var friends = PlayerNetwork.CurrentProfile == null ? null : PlayerFriends.Current.Friends;
        var waiting = Array.FindAll(friends ?? [], static friend => friend.PalState == Friendship.STATE_INIT && !friend.PalOwner).Length;
        text.text = waiting.ToString();
        indicator.SetActive(waiting > 0);
    }

    /// <summary>The template binds this to the click, so that the window shows what other players have done since the last list.</summary>
    public void FetchFriends()
    {
        if (PlayerNetwork.IsInitialized)
            PlayerFriends.Current.UpdateFriends();
    }

    protected override void Refresh() => UpdateState();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        PlayerFriends.OnFriendsChange += OnFriendsChange;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        PlayerFriends.OnFriendsChange -= OnFriendsChange;
    }

    void OnFriendsChange(PlayerFriends friends) => UpdateState();
}
