/*
 * Shows how far a DelayState has come, its remaining time and its speed-up price, and offers the
 * paid speed-up. The values are computed on binding and again on each clock tick.
 */
namespace Vantor.Game;

/// <summary>The clock on a resting piece.</summary>
public class DelayStateView : StateView<DelayState>, IViewModel
{
    public enum Order
    {
        Left = 0,
        Right = 1,
    }

    [Stored] FillSlider slider;
    [Stored, MayBeLeftOut] Transform clockHands;
    [Stored, Description("Left turns the hands clockwise")] Order clockOrder;

    public BDItem SpeedUpPrice { get; } = new();
    public BDString RemainingTime { get; } = new();
    public BDAction SpeedUp { get; } = new();

    protected override void OnInitialize()
    {
        Refresh();
        Clocks.OnTick += Refresh;
        // CurrentState is read at the click, so a click after the release does nothing.
        SpeedUp.Value = () => CurrentState?.TryPaidSpeedUp("merge_speedup_tooolbox_regeneration_state_button");
    }

    protected override void OnDeInitialize() => Clocks.OnTick -= Refresh;

    void Refresh()
    {
        if (CurrentState?.DelayTimer is not { } timer)
            return;
        // The divisor is at least 1, so a zero duration is harmless. After 30 of 120 seconds
        // progress is 0.25, which turns the hands by -90 degrees for Left.
        var progress = Math.Min(1, (float)timer.PassTimeNow / Math.Max(1, timer.Duration));
        if (slider != null)
            slider.Value = progress;
        clockHands.LocalEuler = new Vector3(0, 0, progress * (clockOrder == Order.Right ? 360 : -360));
        RemainingTime.Value = Language.SecToTime(timer.LeftTime);
        SpeedUpPrice.Value = CurrentState.PaidSpeedUpPrice;
    }
}
