namespace Vantor.SDK;

/// <summary>A mark on a <see cref="UIMultistageSlider"/>: in mode 1 once the bar has reached it.</summary>
public class UIMultistageItem : GUIItem
{
    [Stored, MayBeLeftOut] Text count;
    [Stored] string pattern = "{0:N0}";
    [Stored, MayBeLeftOut] Button actionButton;
    [Stored, MayBeLeftOut, Description("mode 1 once the bar has reached the mark")] ModeSwitcher modeSwitcher;

    double value, sliderValue;

    /// <summary>Raised when the bar falls back below this mark.</summary>
    public event Action OnStageCompleted;

    /// <summary>Raised on a tap, with the button and the value.</summary>
    public event Action<Transform, float> OnClick;
    public event Action<Transform, double> OnClicked;

    public double Value
    {
        get => value;
        set
        {
            this.value = value;
            UpdateMode();
        }
    }

    /// <summary>The current value of the bar.</summary>
    public double SliderValue
    {
        get => sliderValue;
        set
        {
            var before = sliderValue;
            sliderValue = value;
            UpdateMode();
            if (this.value >= value && this.value < before)
                OnStageCompleted?.Invoke();
        }
    }

    public int Mode
    {
        get => modeSwitcher.Mode;
        set => modeSwitcher.Mode = value;
    }

    public void Init(double _value, double _sliderValue)
    {
        (value, sliderValue) = (_value, _sliderValue);
        count.text = string.Format(pattern, _value);
        UpdateMode();
        Init();
    }

    protected override void WhenEnabled() => actionButton.Clicks.Add(Click);

    protected override void WhenDisabled() => actionButton.Clicks.Remove(Click);

    void UpdateMode() => Mode = sliderValue >= Math.Truncate(value) ? 1 : 0;

    void Click()
    {
        OnClick?.Invoke(actionButton.Transform, (float)value);
        OnClicked?.Invoke(actionButton.Transform, value);
    }
}
