/*
 * Redraws the bar on each value change and, while the timer is active, on each clock tick as well.
 */
namespace Vantor.SDK;

/// <summary>Shows how a timer runs down, second by second.</summary>
public class BindTimerSlider : BindLabel<ITimer, UITimeSlider>
{
    protected override void Render(bool isModified)
    {
        // Render runs again on each change, so removing the handler first keeps it from being
        // added twice and stops the ticks once the timer is null or inactive.
        Clocks.OnTick -= UpdateOnClick;
        if (Value is not { } timer)
            return;
        target.Set(Remaining(timer), timer.Duration, !isModified);
        if (timer.IsActive)
            Clocks.OnTick += UpdateOnClick;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Clocks.OnTick -= UpdateOnClick;
    }

    void UpdateOnClick()
    {
        if (target != null && Value is { } timer)
            target.Set(Remaining(timer), timer.Duration, false);
    }

    static double Remaining(ITimer timer) => timer.IsActive ? Clocks.SecondsTill(timer.EndTime) : 0;
}
