namespace Vantor.SDK;

/// <summary>Base of the components that show something of the player's server profile and follow its changes while they are enabled.</summary>
public abstract class ProfileView : SceneComponent
{
    protected abstract void Refresh();

    protected override void WhenEnabled()
    {
        PlayerNetwork.OnProfileChange += OnProfile;
        PlayerNetwork.OnProfileLoaded += OnProfile;
        Player.OnLoadFinished += OnLoadFinished;
        SocialWrapper.OnLogout += OnLogout;
        Refresh();
    }

    protected override void WhenDisabled()
    {
        PlayerNetwork.OnProfileChange -= OnProfile;
        PlayerNetwork.OnProfileLoaded -= OnProfile;
        Player.OnLoadFinished -= OnLoadFinished;
        SocialWrapper.OnLogout -= OnLogout;
    }

    void OnProfile(PlayerNetwork network) => OnLoadFinished(network.Player, false);

    void OnLoadFinished(Player player, bool isFirst)
    {
        if (player.IsCurrent)
            Refresh();
    }

    // The profile is dropped by another handler of the same event.
    void OnLogout(SocialWrapper wrapper) => Delay.Call(() =>
    {
        if (this != null)
            Refresh();
    });
}
