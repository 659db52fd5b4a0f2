namespace Vantor.SDK;

/// <summary>A bar: how far something is, how a storage grows, or a timer with its speed-up button.</summary>
public class UIDialogProgressbar : UIDialogPart
{
    [Stored, MayBeLeftOut] Image Icon;
    [Stored] UIValueSlider slider;
    [Stored] Text FillText;
    [Stored, MayBeLeftOut] Button SpeedUpButton;
    [Stored] Text SpeedUpPrice;

    [Description("for a storage: {0} is its capacity, {1} the addition")]
    [Stored] string pattern = "{0}+{1}";

    UIDialog.TimerProgressbar currentTimer;

    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var bar = (UIDialog.Progressbar)data;
        Icon.SceneObject.SetActive(bar.Icon != null);
        Icon.Sprite = bar.Icon;
        Clocks.OnTick -= Tick;
        currentTimer = bar as UIDialog.TimerProgressbar;
        SetUpSpeedUp(owner, currentTimer?.OnSpeedup);
        slider.Set(bar.Current, bar.Max, true);
        if (currentTimer != null)
        {
            Clocks.OnTick += Tick;
            Tick();
            return;
        }
        FillText.text = bar is UIDialog.StorageProgressbar storage ? string.Format(pattern, storage.Max, storage.Addition) : $"{bar.Current}/{bar.Max}";
    }

    protected override void WhenDisabled() => Clocks.OnTick -= Tick;

    void SetUpSpeedUp(UIDialog owner, Action onSpeedUp)
    {
        SpeedUpButton.Clicks.Clear();
        SpeedUpButton.SceneObject.SetActive(onSpeedUp != null);
        SpeedUpButton.Clicks.Add(() =>
        {
            // A second click while the window fades out must not pay again.
            if (!owner.IsOpened)
                return;
            var close = owner.PrepareClose();
            onSpeedUp?.Invoke();
            close();
        });
    }

    void Tick()
    {
        if (currentTimer is not { } timer)
        {
            Clocks.OnTick -= Tick;
            return;
        }
        var remaining = Clocks.SecondsTill(timer.TargetTime);
        slider.Set(timer.Max - remaining, timer.Max, false);
        FillText.text = Language.SecToTime(remaining);
        if (SpeedUpButton.SceneObject.ActiveSelf)
            SpeedUpPrice.text = GamePricing.SpeedUpPrice(remaining).ToStringShortened();
        if (remaining > 0)
            return;
        currentTimer = null;
        Clocks.OnTick -= Tick;
        timer.OnTimerReached?.Invoke();
    }
}
