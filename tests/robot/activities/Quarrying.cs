namespace Cloverfold.Tests;

/// <summary>Lets the quarry dig while clay or ore is short. Its products are collected like all others.</summary>
sealed class Quarrying : Activity
{
    public override Turns Turn => Turns.Producing;

    public override bool Act() => (Needs.Surplus(Farm.Good("clay")) < 0 || Needs.Surplus(Farm.Good("ore")) < 0)
        && Usable<EntityMine>(static mine => mine.IsRepaired && mine.IsIdle()) is [var quarry, ..] && Try("starts the quarry", () =>
    {
        Hands.Tap(quarry);
        Hands.Confirm();
        return Hands.WaitUntil(quarry.IsWorking, 2);
    });
}
