namespace Cloverfold.Tests;

/// <summary>Taps the mark at the face of a neighbour who wants to ask for something.</summary>
sealed class HearingRequests : Activity
{
    public override Turns Turn => Turns.Rewards;

    public override bool Act() => Play.Shows("face/New") && Try("hears a neighbour", static () =>
    {
        Hands.Tap("face/New");
        return Hands.WaitUntil(static () => Hands.Window is UIConversation);
    });
}
