namespace Vantor.SDK;

/// <summary>Counts down to a second of the clock.</summary>
public class BubbleTimer : BubbleText
{
    long endTime;

    public void Init(long endTime)
    {
        this.endTime = endTime;
        Refresh();
    }

    public void Init(ITimer timer) => Init(timer.EndTime);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (IsActiveAndEnabled)
            Clocks.OnTick += Refresh;
    }

    protected override void WhenDisabled()
    {
        Clocks.OnTick -= Refresh;
        base.WhenDisabled();
    }

    void Refresh() => Set(Language.SecToTime(Math.Max(0, endTime - Clocks.time)));
}
