namespace Vantor.SDK;

/// <summary>Counts down to a second of the clock.</summary>
public class BubbleTimer : BubbleText
{
    long endTime;

    /// <summary>Raised in each second after the end, while the bubble is shown.</summary>
    public event Action OnEnd;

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

    void Refresh()
    {
        Set(Language.SecToTime(Math.Max(0, endTime - Clocks.time)));
        if (endTime <= Clocks.time)
            OnEnd?.Invoke();
    }
}
