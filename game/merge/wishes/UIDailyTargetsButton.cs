/*
 * Updates the button on each clock tick while enabled, and once on enabling so that no old state
 * stands until the next tick. The entity is looked up until one is found.
 */
namespace Vantor.Game;

/// <summary>The button of the daily targets, with the time until the next pack.</summary>
public class UIDailyTargetsButton : SceneComponent
{
    [Stored] Text timer;
    [Stored, Description("it hurries the player during this many last seconds")] int lastSecondsLength = 600;
    [Stored, Description("mode 0 is normal, 1 hurries, 2 is locked")] ModeSwitcher switcher;

    EntityDailyTargets entityDailyTargets;

    protected override void WhenEnabled()
    {
        Clocks.OnTick += OnTick;
        OnTick();
    }

    protected override void WhenDisabled() => Clocks.OnTick -= OnTick;

    void OnTick()
    {
        if (entityDailyTargets == null)
            entityDailyTargets = EntityDailyTargets.Current;
        if (entityDailyTargets == null || !entityDailyTargets.IsUnlocked)
        {
            switcher.Mode = 2;
            return;
        }
        var left = Math.Max(0, entityDailyTargets.LeftTime);
        // With the default length, 600 seconds left and an open target give mode 1; 601 seconds,
        // or a pack with no open target, give mode 0.
        switcher.Mode = left <= lastSecondsLength && entityDailyTargets.HasOpenTargets ? 1 : 0;
        timer.text = Language.SecToTime(left);
    }
}
