namespace Vantor.SDK;

/// <summary>A bar that counts down to a second of the clock, with a button that offers to finish at once: `interface/timer`.</summary>
public class SpeedUpTimer : SceneComponent
{
    [Stored] UITimeSlider bar;
    [Stored] PriceButton speedUp;

    Moment endTime;
    bool isRunning;
    Action onSpeedUp;
    Func<double> getPrice;

    /// <summary>Raised once when the time runs out while the timer is shown.</summary>
    public event Action OnFinished;

    public PriceButton Button => speedUp;

    int TimeLeft => Clocks.SecondsTill(endTime);

    /// <inheritdoc cref="Show(long, int, Action, Func{double})"/>
    public void Show(ITimer timer, Action onSpeedUp, Func<double> getPrice = null) => Show(timer.EndTime, timer.Duration, onSpeedUp, getPrice);

    /// <param name="length">The whole time in seconds.</param>
    /// <param name="onSpeedUp">Takes the payment and ends the wait. Without it the button is hidden.</param>
    /// <param name="getPrice">Returns the price in gems, where it is not the usual one for the time left.</param>
    public void Show(long endTime, int length, Action onSpeedUp, Func<double> getPrice = null)
    {
        (this.endTime, this.onSpeedUp, this.getPrice) = (endTime, onSpeedUp, getPrice);
        isRunning = TimeLeft > 0;
        bar.SetMax(length);
        Refresh();
    }

    protected override void WhenCreated() => speedUp.button.Clicks.Add(() => onSpeedUp?.Invoke());

    protected override void WhenEnabled()
    {
        Clocks.OnTick += Tick;
        if (isRunning)
            Refresh();
    }

    protected override void WhenDisabled() => Clocks.OnTick -= Tick;

    void Tick()
    {
        if (!isRunning)
            return;
        isRunning = TimeLeft > 0;
        Refresh();
        if (!isRunning)
            OnFinished?.Invoke();
    }

    void Refresh()
    {
        bar.Set(TimeLeft, true);
        var canSpeedUp = onSpeedUp != null && TimeLeft > 0;
        speedUp.SceneObject.SetActive(canSpeedUp);
        if (canSpeedUp)
            speedUp.Set(Item.Gem.Icon, getPrice?.Invoke() ?? GamePricing.SpeedUpPrice(TimeLeft));
    }
}
