namespace Vantor.Game;

/// <summary>The bar of one need of a pet. A tap chooses that need.</summary>
public class MetricIndicator : GUIItem, IPointerClick
{
    public enum ModeSelect { Default = 0, Selected = 1 }

    public enum ModeFill : byte { Empty = 0, Fill = 1 }

    [Stored] Image icon;
    [Stored, Description("its modes are Default and Selected")] ModeSwitcher switcher;
    [Stored, Description("the colours of the bar from empty to full")] Color[] fillColor = [];
    [Stored] Image sliderLine;
    [Stored] UIValueSlider slider;
    [Stored, Description("its modes are Empty and Fill")] ModeSwitcher fillSwitcher;

    MetricSettings metric;
    Action<MetricSettings> selectAction;
    float colorFactor;

    /// <summary>A bar was chosen.</summary>
    public static event Action<MetricSettings> OnActivate;

    public ModeSelect SelectState
    {
        get => (ModeSelect)switcher.Mode;
        set => switcher.Mode = (int)value;
    }

    public ModeFill FillState
    {
        get => (ModeFill)fillSwitcher.Mode;
        set => fillSwitcher.Mode = (int)value;
    }

    public void Init(MetricSettings metric, Sprite sprite, Action<MetricSettings> selectAction)
    {
        Init();
        (this.metric, this.selectAction, icon.Sprite) = (metric, selectAction, sprite);
        colorFactor = (fillColor.Length - 1f) / metric.Max;
        SetValue(metric, true);
        Unsubscribe();
        MetricSettings.OnChanged += OnMetricChanged;
        MetricSettings.OnFilled += OnMetricChanged;
        OnActivate += OnActivateCheck;
    }

    public override void Deinit()
    {
        Unsubscribe();
        base.Deinit();
    }

    public void SetValue(MetricSettings changed, bool instant)
    {
        if (changed != metric)
            return;
        slider.Set(metric.Current, metric.Max, instant);
        sliderLine.Color = GetColor();
        FillState = metric.IsFull ? ModeFill.Fill : ModeFill.Empty;
    }

    public Color GetColor()
    {
        if (fillColor.Length < 2)
            return fillColor.Length == 0 ? Color.White : fillColor[0];
        var position = colorFactor * Math.Min(metric.Max, metric.Current);
        var (low, high) = ((int)position, (int)MathF.Ceiling(position));
        return Color.Lerp(fillColor.GetClamped(low), fillColor.GetClamped(high), position - low);
    }

    public void SetActive()
    {
        OnActivate?.Invoke(metric);
        selectAction?.Invoke(metric);
    }

    public void OnPointerClick(PointerEvent eventData) => SetActive();

    protected override void WhenDestroyed() => Unsubscribe();

    void OnActivateCheck(MetricSettings chosen) => SelectState = chosen == metric ? ModeSelect.Selected : ModeSelect.Default;

    void OnMetricChanged(MetricSettings changed) => SetValue(changed, false);

    void Unsubscribe()
    {
        MetricSettings.OnChanged -= OnMetricChanged;
        MetricSettings.OnFilled -= OnMetricChanged;
        OnActivate -= OnActivateCheck;
    }
}
