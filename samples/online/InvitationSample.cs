namespace Vantor.Samples;

/// <summary>Makes an invite link and hands it back to the game, as it is or with one value changed.</summary>
public sealed class InvitationSample : SceneComponent, IViewModel
{
    public BDString Link { get; } = new();
    public BDString Result { get; } = new();

    public void Make()
    {
        Link.Value = DeepLinkController.MakeDeeplink(new Dictionary<string, string>
        {
            ["id"] = Dice.Range(1000, 10000).ToString(),
            ["gift"] = "5",
            [DeepLinkController.DeepLinkKey.SocialTitle] = "Come to my valley",
        });
        Result.Value = "";
    }

    public void Receive() => Check(Target());

    public void ReceiveChanged() => Check(Target().Replace("gift=5", "gift=500"));

    protected override void WhenStarted() => Make();

    /// <summary>What the link service would hand to the game.</summary>
    string Target() => Uri.UnescapeDataString(Link.Value.Split("link=")[1].Split('&')[0]);

    void Check(string target) =>
        Result.Value = DeepLinkController.CheckDeepLink(target) is { } pairs
            ? $"Accepted: player {pairs["id"]} sends {pairs["gift"]} clovers."
            : "Refused: the link was changed on its way.";
}
