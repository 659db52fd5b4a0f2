/*
 * Shows that, with the PressGuard switched off, a press counts even right after the scene under it
 * has changed. The single test runs once for each named situation: it brings about the change,
 * waits briefly or not at all, taps, and checks that the tap had its effect.
 */
namespace Cloverfold.Tests;

public class PressGuardTests
{
    [PlayTest(WithGameContent = true)]
    [InlineData("more gems than the button shows")]
    [InlineData("a dialog that has just opened")]
    [InlineData("a gift that has just been shown")]
    [InlineData("what lay behind the last target")]
    public void Without_a_guard_every_press_counts(string target)
    {
        SceneObject.First<PressGuard>().Enabled = false;
        if (target == "what lay behind the last target")
        {
            World.Open();
            World.Thing front = World.Put(0, 0, Vector3.One), back = World.Put(0, 0, Vector3.One);
            Play.Tap(World.OnScreen(default));
            // Both things stand on the same spot, so the first tap tells which one is in front.
            // After the swap "back" is the untouched one and must end with exactly one tap.
            if (back.Taps > 0)
                (front, back) = (back, front);
            EngineObject.DestroyNow(front.SceneObject);
            Play.Tap(World.OnScreen(default));
            Assert.Equal(1, back.Taps);
            return;
        }
        Farm.Open();
        Pantry.Give("gem 50");
        if (target == "a gift that has just been shown")
        {
            new LootboxBuilder(1001).SetPresetReward([new(Farm.Good("plank"), 3)]).TryOpen();
            Play.Wait(0.7f);
            Play.Tap("Take");
            Assert.Empty(WindowBase.Opened);
            return;
        }
        if (target == "a dialog that has just opened")
            Payment.Pay(new Item(Farm.Good("bread"), 1), null, null, null, "test");
        else
            GUIController.ShowProgress(null, Clocks.time + 3600, 3600, "Offer", () => Payment.Pay(new Item(Item.Gem, 5), null, null, null, "test"), () => 1, null);
        Play.Wait(0.4f);
        // Counted only after the window is open, so that a loss of gems can come from nothing but
        // the tap.
        var gems = Farm.Owned("gem");
        Play.Tap(SimulatedPlayer.PlaceOf(target == "a dialog that has just opened" ? Hands.Opened<UIDialog>().SceneObject.GetBelow<UIDialogButton>().SceneObject : Play.Find("Job/SpeedUp")));
        Assert.True(Farm.Owned("gem") < gems);
    }
}
