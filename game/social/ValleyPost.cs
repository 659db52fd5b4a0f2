namespace Vantor.Game;

/// <summary>Lets Anselm greet a player who has just signed in, and puts the player's number into issue reports.</summary>
static class ValleyPost
{
    const string Postman = "anselm";

    static bool hasJustSignedIn;

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        UISettingsInterface.GetProfileId = static () => PlayerNetwork.CurrentProfile?.Id;
        SocialWrapper.OnLogin += static wrapper => hasJustSignedIn = wrapper is ValleyPostWrapper;
        PlayerNetwork.OnProfileLoaded += Greet;
    }

    static void Greet(PlayerNetwork network)
    {
        if (!hasJustSignedIn)
            return;
        hasJustSignedIn = false;
        // The profile came with a summary only if the server had a copy before this sign-in.
        var line = network.profile.haveSaves ? "post_welcome_back" : "post_welcome";
        GUIController.ShowDialog("valley_post".Localize(),
        [
            GUIController.AddSound("letter"),
            GUIController.AddMob(EntityDatabase.Get(Postman).ID, "", line.Localize()),
            GUIController.AddTextLabel(Language.Get("friends_own_number", network.profile.Id.ToString())),
            GUIController.AddButtonConfirm(null),
        ]);
    }
}
