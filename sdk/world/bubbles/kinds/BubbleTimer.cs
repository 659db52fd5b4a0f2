namespace Vantor.SDK;

/// <summary>Counts down to a second of the clock.</summary>
public class BubbleTimer : BubbleText
{
    Func<long> endTime = static () => 0;

    /// <summary>Raised in each second after the end, while the bubble is shown.</summary>
    public event Action OnEnd;

    public void Init(long endTime) => Init(() => endTime);

    public void Init(ITimer timer) => Init(timer.EndTime);

    /// <param name="endTime">Asked in each second, because the end may change.</param>
    public void Init(Func<long> endTime)
    {
        this.endTime = endTime;
        Refresh();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (!IsActiveAndEnabled)
            return;
        Clocks.OnTick += Refresh;
        ShowTimeLeft();
    }

    protected override void WhenDisabled()
    {
        Clocks.OnTick -= Refresh;
        base.WhenDisabled();
    }

    void Refresh()
    {
        if (ShowTimeLeft() <= 0)
            OnEnd?.Invoke();
    }

    long ShowTimeLeft()
    {
        var left = endTime() - Clocks.time;
        Set(Language.SecToTime(Math.Max(0, left)));
        return left;
    }
}
