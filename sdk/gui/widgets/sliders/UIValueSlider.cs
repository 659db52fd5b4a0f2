namespace Vantor.SDK;

/// <summary>A bar with its number, such as "5/10". Both animate to a new value: `interface/value-bar`.</summary>
public class UIValueSlider : SceneComponent
{
    [MayBeLeftOut, Description("the bar")]
    public Slider Slider;

    [MayBeLeftOut] public Text Count;

    [Stored, Description("seconds before it begins to move")]
    protected float timeout;

    [Stored, Description("multiplies the time that a change of the value takes")] protected float durationMultiplier = 1;

    [Stored, Description("writes the number as the patterns say")]
    protected bool usePatterns;

    [Stored, Description("below the maximum, and from there on: {0} is the value, {1} the maximum")]
    protected string normalMode = "{0}/{1}", fullMode = "{0}/{1}";

    [Stored, Description("large numbers are shortened, as in 1.5M")] protected bool shortForm = true;

    [Stored, Description("the smallest number in the short form")]
    protected int minShort;

    [Stored] protected double maxValue;

    protected bool isUpdating;
    protected double valueCurrent, valueTarget;
    bool forceUpdateOnEnable;
    int lastSet;

    /// <summary>Raised when the animation reaches its value, or when a value is set at once during the animation.</summary>
    public event Action OnAnimationFinish;

    /// <summary>The displayed value. Assigning a new one animates to it.</summary>
    public double Value
    {
        get => valueCurrent;
        set => Set(value, false);
    }

    /// <summary>The value that was assigned last.</summary>
    public double RealValue => valueTarget;

    public double MaxValue => maxValue;

    /// <summary>Shows a value at once.</summary>
    public virtual void Init(double _value) => Set(_value, true);

    public void Set(double _value, double _maxValue, bool _instant)
    {
        maxValue = _maxValue;
        Set(_value, _instant);
    }

    public void Set(double _value, bool _instant)
    {
        lastSet++;
        StopAllCoroutines();
        if (isUpdating && _instant)
            AnimationFinish();
        isUpdating = false;
        SetTargetValue(_value);
        if (_instant)
        {
            valueCurrent = _value;
            SetValue(_value);
        }
        else if (IsActiveAndEnabled)
            StartCoroutine(UpdateAnimation());
        else
            forceUpdateOnEnable = true;
    }

    public void SetMax(double _max)
    {
        maxValue = _max;
        SetValue(valueCurrent);
    }

    public virtual void SetTargetValue(double _targetValue) => valueTarget = _targetValue;

    public virtual void AnimationFinish()
    {
        StopAllCoroutines();
        OnAnimationFinish?.Invoke();
    }

    /// <summary>Draws a value, and changes nothing else.</summary>
    public virtual void SetValue(double _value)
    {
        var text = CounterFormat.Of(_value, shortForm, minShort);
        if (maxValue > 0)
        {
            var max = CounterFormat.Of(maxValue, shortForm, minShort);
            text = usePatterns ? string.Format(_value >= maxValue ? fullMode : normalMode, text, max) : $"{text}/{max}";
        }
        Draw(maxValue > 0 ? (float)(_value / maxValue) : 1, text);
    }

    public void SetColor(Color _color) => Count.Color = _color;

    public void SetActiveCount(bool _active) => Count.SceneObject.SetActive(_active);

    /// <summary>Restores the normal animation speed.</summary>
    public virtual void Reset() => durationMultiplier = 1;

    /// <summary>The seconds that a change takes.</summary>
    public float AnimationDurationByCount(double _countToUpdate) => maxValue > 0
        ? (float)(Math.Min(1, _countToUpdate / maxValue) * 0.35 + 0.15)
        : _countToUpdate < 1000 ? 0.15f : _countToUpdate < 10000 ? 0.25f : 0.5f;

    protected void Draw(float part, string text) => (Slider.Value, Count.text) = (part, text);

    protected override void WhenEnabled()
    {
        if (valueCurrent < valueTarget)
            this.StartCoroutineSafe(UpdateAnimation());
        else if (forceUpdateOnEnable)
        {
            valueCurrent = valueTarget;
            SetValue(valueTarget);
        }
        forceUpdateOnEnable = false;
    }

    protected override void WhenDisabled()
    {
        if (Math.Abs(valueTarget - valueCurrent) <= 0.5)
            return;
        isUpdating = false;
        valueCurrent = valueTarget;
        forceUpdateOnEnable = true;
        AnimationFinish();
    }

    IEnumerator UpdateAnimation()
    {
        var start = valueCurrent;
        var duration = AnimationDurationByCount(Math.Abs(start - valueTarget)) * durationMultiplier;
        isUpdating = true;
        yield return Yield.FrameEnd;
        if (timeout > 0)
            yield return Yield.Seconds(timeout);
        for (var past = FrameTime.Delta; past < duration; past += FrameTime.Delta)
        {
            var current = Math.Max(0, start + (valueTarget - start) * (past / duration));
            if (Math.Abs(current - valueTarget) < 0.05)
                break;
            SetValue(Math.Round(current));
            yield return null;
            valueCurrent = current;
        }
        valueCurrent = valueTarget;
        var finishing = lastSet;
        SetValue(Math.Round(Math.Max(0, valueTarget)));
        // A subclass may start a new animation in response to the last value, and that animation must continue.
        if (lastSet != finishing)
            yield break;
        isUpdating = false;
        AnimationFinish();
    }
}
