namespace Vantor.SDK;

/// <summary>Lists friends, suggested players and open requests on three tabs.</summary>
public class UIFriends : WindowBase
{
    static readonly ushort[] stateOfTab = [Friendship.STATE_ACTIVE, Friendship.STATE_NEW, Friendship.STATE_INIT];

    [Stored] EnhancedButton allButton, findButton, reqButton;
    [Stored] GUIList friendsList;
    [Stored, Description("its modes are the tabs: friends, suggestions, requests")] ModeSwitcher modeSwitcher;
    [Stored, MayBeLeftOut, Description("is shown while the list is empty")] SceneObject emptyNote;

    public override void OnOpen()
    {
        Fill(0);
        PlayerFriends.OnFriendsChange += Refill;
    }

    public override void OnClose() => PlayerFriends.OnFriendsChange -= Refill;

    protected override bool TryOpen()
    {
        if (PlayerNetwork.IsInitialized)
            return base.TryOpen();
        Messages.Show((SocialManager.IsLoggedIn ? "profile_offline" : "profile_subtitle").Localize(), 2);
        PlayerNetwork.Current.Reconnect();
        return false;
    }

    protected override void WhenCreated()
    {
        BindTab(allButton, 0);
        BindTab(findButton, 1);
        BindTab(reqButton, 2);
    }

    protected override void WhenDestroyed()
    {
        OnClose();
        base.WhenDestroyed();
    }

    void BindTab(EnhancedButton button, int tab) => button.OnTap += isPress =>
    {
        if (isPress && IsOpened)
            Fill(tab);
    };

    void Fill(int tab)
    {
        modeSwitcher.Mode = tab;
        friendsList.Clear();
        Refill(PlayerFriends.Current);
    }

    // The rows stay switched on, so a new list neither makes them pop up again nor swallows a tap.
    void Refill(PlayerFriends friends)
    {
        var (tab, count) = (modeSwitcher.Mode, 0);
        foreach (var friend in friends.Friends ?? [])
            if (!stateOfTab.IsInRange(tab) || friend.PalState == stateOfTab[tab])
                friendsList.GetItem<FriendUIItem>(count++).Init(friend);
        friendsList.Clear(count, false);
        emptyNote.SetActive(count == 0);
    }
}
