namespace Vantor.SDK;

/// <summary>
/// Shows how much of something the player has: `interface/counter`. Items that fly in register here and report each hit. The
/// number rises with each hit and is exact after the last one.
/// </summary>
public class ResourceIndicator : GUIItem
{
    const float PulseTime = 0.1f, FinalPulseTime = 0.2f;

    [Stored] protected UIValueSlider slider;
    [Stored, MayBeLeftOut] protected Text label;
    [Stored, Description("large numbers are shortened, as in 1.5M")] protected bool shortForm = true;

    [Stored, Description("the smallest number in the short form")]
    protected int minShort;

    [Stored] protected Image icon;
    [Stored] protected ScaleTween iconScaleTweener;

    [Stored, Description("the highlight that each hit adds to the icon")]
    protected ColorTween iconColorTweener;

    [Stored] protected string soundOnHit = "";

    [Stored, Description("hits use the colours below, and only the last hit uses the tween's own colours")]
    protected bool isCustom;

    [Stored, Description("the icon's colour at rest")] protected Color defaultColor = new(0, 0, 0);
    [Stored, Description("the icon's colour at the height of a flash")] protected Color targetColor = new(0.37f, 0.37f, 0.37f);

    protected double Value, TargetValue;
    protected int StepsToTargetValue;
    readonly Dictionary<object, int> usages = [];
    Color baseColorFrom, baseColorTarget;

    public delegate void KeyEventDelegate(object _key);

    public event KeyEventDelegate OnAnimationStep;
    public event KeyEventDelegate OnAnimationFinish;
    public event Action OnAllAnimationsFinished;

    /// <summary>Raised when an item starts to fly in and no other is flying.</summary>
    public event Action OnAnimationBegin;

    /// <summary>While this is set, hits make no sound.</summary>
    public bool IsSilent { get; set; }

    /// <summary>The point that items fly to.</summary>
    public Transform target => icon.Transform;

    /// <summary>True while nothing is flying in. The name suggests the opposite, but callers rely on this meaning.</summary>
    public bool IsAnimationActive => usages.Count == 0;

    public double value => Value;
    public double targetValue => TargetValue;
    public int stepsCount => StepsToTargetValue;

    /// <summary>What the next step will show.</summary>
    public virtual double VisualValue => StepsToTargetValue < 1 ? Value : Value + (TargetValue - Value) / StepsToTargetValue;

    /// <summary>Shows a value at once.</summary>
    public void Init(double _value)
    {
        TargetValue = _value;
        SetValue(_value);
        if (slider != null)
            slider.Init(_value);
    }

    public void SetValue(double _value, bool _setTargetValue)
    {
        if (_setTargetValue)
            TargetValue = _value;
        SetValue(_value);
    }

    public virtual void SetValue(double _value)
    {
        Value = _value;
        label.text = CounterFormat.Of(_value, shortForm, minShort);
        if (slider != null)
            slider.Set(TargetValue, false);
    }

    public void SetMax(double _maxValue)
    {
        if (slider != null)
            slider.SetMax(_maxValue);
    }

    /// <summary>Sets the value that the next steps without a key lead to.</summary>
    public void SetTargetValue(double _targetValue, int _stepsCount)
    {
        TargetValue = _targetValue;
        StepsToTargetValue += _stepsCount;
        if (slider != null)
            slider.Set(_targetValue, false);
    }

    /// <summary>Starts an animation of incoming items. Each key has one animation at a time.</summary>
    /// <param name="_targetValue">The player's amount afterwards.</param>
    /// <param name="_stepCount">The number of items that will arrive.</param>
    public virtual void AnimationStart(object _key, double _targetValue, int _stepCount)
    {
        var isFirst = usages.Count == 0;
        _stepCount = Math.Max(_stepCount, 1);
        usages.Add(_key, _stepCount);
        TargetValue = _targetValue;
        StepsToTargetValue += _stepCount;
        if (!isFirst)
            return;
        OnAnimationStart();
        OnAnimationBegin?.Invoke();
    }

    /// <summary>Called when one item arrives. Without a key, only the number changes.</summary>
    public virtual void AnimationStep(object _key)
    {
        if (StepsToTargetValue < 1)
        {
            StepsToTargetValue = 0;
            SetValue(TargetValue);
        }
        else
        {
            var next = Value + (TargetValue - Value) / StepsToTargetValue;
            StepsToTargetValue--;
            SetValue(next);
        }
        if (_key == null)
            return;
        if (!usages.ContainsKey(_key))
        {
            EngineLog.Warning($"AnimatiomStep вызван больше раз, чем было зарегистрировано для {_key}", this);
            return;
        }
        OnAnimationStep?.Invoke(_key);
        AnimationStep();
        // An event handler may have ended the animation.
        if (!usages.TryGetValue(_key, out var left))
            return;
        if (left <= 1)
            AnimationEnd(_key);
        else
            usages[_key] = left - 1;
    }

    /// <summary>Ends the animation for a key, after which no more hits come.</summary>
    public void AnimationEnd(object _key)
    {
        if (!usages.Remove(_key))
            return;
        OnAnimationFinish?.Invoke(_key);
        if (usages.Count > 0)
            return;
        OnAnimationEnd();
        OnAllAnimationsFinished?.Invoke();
    }

    public void ValueTweenProgress() => AnimationStep(null);

    public virtual void IconEnable(bool _enable) => icon.Enabled = _enable;

    public virtual void FinalPulse() => FinalPulse(FinalPulseTime);

    public void FinalPulse(float _duration) => FinalPulseAnimation(_duration);

    protected virtual void OnAnimationStart() { }

    protected virtual void AnimationStep() => Pulse();

    protected virtual void OnAnimationEnd()
    {
        SetValue(TargetValue);
        StepsToTargetValue = 0;
        FinalPulse(FinalPulseTime);
    }

    protected virtual void Pulse() => Flash(PulseTime, defaultColor, targetColor);

    protected void FinalPulseAnimation(float _duration)
    {
        iconColorTweener.RemoveFinished(ColorTweenerOnFinished);
        iconColorTweener.AddFinishedOnce(ColorTweenerOnFinished);
        Flash(_duration, baseColorFrom, baseColorTarget);
    }

    protected virtual void ColorTweenerOnFinished()
    {
        icon.Material = Materials.Swap(this, icon.Material, SpriteMode.Normal);
        icon.Color = isCustom ? defaultColor : Color.White;
    }

    protected override void WhenCreated()
    {
        (iconScaleTweener.from, iconScaleTweener.to) = (new(1.2f), Vector3.One);
        iconScaleTweener.Method = iconColorTweener.Method = TweenMethod.EaseOut;
    }

    protected override void WhenEnabled()
    {
        (baseColorFrom, baseColorTarget) = (iconColorTweener.from, iconColorTweener.to);
        Restart(iconScaleTweener);
    }

    void Flash(float duration, Color from, Color to)
    {
        icon.Material = Materials.Swap(this, icon.Material, SpriteMode.Additive);
        if (isCustom)
            (iconColorTweener.from, iconColorTweener.to) = (from, to);
        iconScaleTweener.Duration = iconColorTweener.Duration = duration;
        Restart(iconScaleTweener);
        Restart(iconColorTweener);
        if (!IsSilent)
            Sound.Play(soundOnHit);
    }

    static void Restart(TweenBase tween)
    {
        tween.ResetToBeginning();
        tween.PlayForward();
    }
}
