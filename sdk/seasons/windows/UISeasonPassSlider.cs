namespace Vantor.SDK;

/// <summary>The track of a pass: a bar that fills with the points, and a view for each level along it.</summary>
public class UISeasonPassSlider : UIValueSlider
{
    const double RelativeMaxValue = 100;

    [Stored] GUIList levelList;
    [Stored, Description("whether the levels stand at equal distances instead of at their thresholds")] bool isUniformGap;
    [Stored, Description("with equal distances: the width of the track for each level")] float gapWidth;
    [Stored, Description("the rectangle that gets that width; left out, the parent of the levels")] RectTransform resizableRect;

    SeasonPass seasonPass;
    float parentWidth = -1;

    public GUIList GUIList => levelList;

    public void SetSeasonPass(SeasonPass pass)
    {
        if (pass == seasonPass)
            return;
        Deinit();
        seasonPass = pass;
        if (pass == null)
            return;
        InitParent();
        InitStages();
        Follow();
    }

    /// <summary>The position of a number of points on the bar.</summary>
    public double GetRelativeValue(double value)
    {
        if (!isUniformGap || seasonPass is not { Levels: [var first, ..] levels })
            return value;
        var firstAtZero = levels.Length > 1 && first.ItemCount == 0;
        var relativeDeltaValue = RelativeMaxValue / (levels.Length - (firstAtZero ? 1 : 0));
        var next = Array.FindIndex(levels, level => level.ItemCount > value);
        if (next < 0)
            return RelativeMaxValue;
        var reached = next == 0 ? 0 : levels[next - 1].ItemCount;
        return (next - (firstAtZero ? 1 : 0) + (value - reached) / (levels[next].ItemCount - reached)) * relativeDeltaValue;
    }

    public override void SetTargetValue(double _targetValue) => base.SetTargetValue(GetRelativeValue(_targetValue));

    // The animation draws whole numbers, and one of a hundred can stand for many points.
    public override void SetValue(double _value) => base.SetValue(Math.Abs(_value - valueTarget) <= 0.5 ? valueTarget : _value);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (seasonPass != null)
            Follow();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (seasonPass != null)
            seasonPass.OnChanged -= OnChanged;
    }

    void Deinit()
    {
        if (seasonPass != null)
            seasonPass.OnChanged -= OnChanged;
        parentWidth = -1;
        levelList.Clear();
    }

    void InitParent()
    {
        if (levelList.GetItem(0).Transform.Parent is not RectTransform parent)
            return;
        if (isUniformGap && gapWidth > 0)
            (resizableRect != null ? resizableRect : parent).SetSize(0, gapWidth * seasonPass.MaxLevel);
        parentWidth = parent.Rect.Width;
    }

    void InitStages()
    {
        levelList.Clear();
        SetMax(isUniformGap ? RelativeMaxValue : seasonPass.MaxCount);
        for (var i = 0; i < seasonPass.MaxLevel; i++)
            InitLevel(i, GetRelativeValue(seasonPass.Levels[i].ItemCount)).Init(seasonPass.Levels[i]);
    }

    UISeasonPassLevel InitLevel(int index, double stageValue)
    {
        var view = levelList.GetItem<UISeasonPassLevel>(index);
        if (parentWidth < 0)
            EngineLog.Error("Parent of object must be UI element", view);
        else if (view.Transform is RectTransform rect)
            rect.SetInset(Edge.Left, maxValue > 0 ? (float)(parentWidth * stageValue / maxValue) : 0, rect.Rect.Width);
        else
            EngineLog.Error("Object must be UI element", view);
        return view;
    }

    void Follow()
    {
        OnChanged(seasonPass.CurrentCount);
        seasonPass.OnChanged -= OnChanged;
        seasonPass.OnChanged += OnChanged;
    }

    void OnChanged(double count) => Set(count, false);
}
