namespace Vantor.Game;

/// <summary>Shows its object only in the player's own valley, from the level at which one can sign in.</summary>
public class PartnerGamesButton : SceneComponent
{
    public void Refresh() => SceneObject.SetActive(Player.Active != null && Player.Active.IsCurrent && Player.SocialLoginAvailable);

    protected override void WhenCreated() => UIMainInterface.callRefresh += Refresh;

    protected override void WhenDestroyed() => UIMainInterface.callRefresh -= Refresh;
}
