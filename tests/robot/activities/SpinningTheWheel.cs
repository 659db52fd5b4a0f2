namespace Cloverfold.Tests;

sealed class SpinningTheWheel : Activity
{
    public override bool Act() => Usable<EntityCasino>() is [{ CanPay: true }, ..] && Try("spins the wheel", () =>
    {
        var tickets = Owned("ticket");
        Hands.Tap("places/40-wheel");
        if (Hands.Find("Take") == null)
            Hands.Tap("Spin");
        Hands.WaitUntil(static () => EntityCasino.First.CurrentReward != null, 15);
        Play.Wait(Hands.Pause);
        Hands.Tap("Take");
        return Owned("ticket") < tickets;
    });
}
