namespace Vantor.SDK;

/// <summary>A bar with marks along it that can be tapped: `interface/stage-bar`.</summary>
public class UIMultistageSlider : UIValueSlider
{
    [Stored, Description("counts from the right end")]
    bool isSliderInverted;

    [Stored, Description("makes the marks")]
    GUIList delimiterList;

    [Stored, Description("the values at which marks stand")]
    double[] stages = [];

    readonly List<UIMultistageItem> delimiterItems = [];

    /// <summary>Raised when a mark is tapped, with its fraction of the maximum.</summary>
    public event Action<Transform, float> OnDelimiterClick;

    /// <summary>Raised when a mark is tapped, with its value.</summary>
    public event Action<Transform, double> OnDelimiterClicked;

    /// <param name="_stages">Fractions of the maximum. A mark beyond the maximum is placed at the start.</param>
    public void SetStages(float[] _stages) =>
        SetStages(Array.ConvertAll(_stages, stage => stage is >= 0 and <= 1 ? maxValue * stage : 0));

    /// <param name="_stages">Absolute values. A mark beyond the maximum is placed at the start.</param>
    public void SetStages(IList<double> _stages)
    {
        stages = new double[_stages.Count];
        for (var i = 0; i < stages.Length; i++)
            stages[i] = _stages[i] >= 0 && _stages[i] <= maxValue ? _stages[i] : 0;
        UpdateDelimiters();
    }

    public void UpdateDelimiters()
    {
        delimiterList.Clear(0, false);
        delimiterItems.Clear();
        for (var i = 0; i < stages.Length; i++)
        {
            if (InitDelimiter(i, stages[i]) is not UIMultistageItem item)
                continue;
            item.Init(stages[i], valueTarget);
            item.OnClicked -= DelimiterClick;
            item.OnClicked += DelimiterClick;
            delimiterItems.Add(item);
        }
    }

    public override void AnimationFinish()
    {
        base.AnimationFinish();
        for (var i = delimiterItems.Count - 1; i >= 0; i--)
            delimiterItems[i].SliderValue = valueTarget;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        UpdateDelimiters();
    }

    protected override void WhenResized()
    {
        if (delimiterItems.Count > 0)
            UpdateDelimiters();
    }

    /// <summary>The mark is placed with its near edge at its value.</summary>
    GUIItem InitDelimiter(int index, double stageValue)
    {
        var item = delimiterList.GetItem(index, true);
        if (item == null || item.Transform is not RectTransform area)
            EngineLog.Error("Object must be UI element", this);
        else if (area.Parent is not RectTransform parent)
            EngineLog.Error("Parent of object must be UI element", this);
        else
            area.SetInset(isSliderInverted ? Edge.Right : Edge.Left, maxValue > 0 ? (float)(parent.Size.X * stageValue / maxValue) : 0, area.Size.X);
        return item;
    }

    void DelimiterClick(Transform stageTransform, double stageValue)
    {
        OnDelimiterClick?.Invoke(stageTransform, (float)(stageValue / maxValue));
        OnDelimiterClicked?.Invoke(stageTransform, stageValue);
    }
}
