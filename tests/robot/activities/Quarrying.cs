namespace Cloverfold.Tests;

/// <summary>Keeps the quarry digging. Its products are collected like all others.</summary>
sealed class Quarrying : Activity
{
    public override Turns Turn => Turns.Producing;

    public override bool Act() => Usable<EntityMine>(static mine => mine.IsRepaired && mine.IsIdle()) is [var quarry, ..] && Try("starts the quarry", () =>
    {
        Hands.Tap(quarry);
        Hands.Confirm();
        return Hands.WaitUntil(quarry.IsWorking, 2);
    });
}
