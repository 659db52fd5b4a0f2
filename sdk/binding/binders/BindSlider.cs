namespace Vantor.SDK;

/// <summary>Shows a value out of a maximum: `BindSlider: { value: { owner: BarnWindow, key: Count }, max: { owner: BarnWindow, key: Room } }`.</summary>
public class BindSlider : BindLabelBase<UIValueSlider>
{
    public BoundValue<double> value = new();
    public BoundValue<double> max = new();

    [Description("changes jump; otherwise the bar moves")]
    public bool instant = true;

    protected override IEnumerable<IBoundValue> GetDefinedValues()
    {
        yield return value;
        yield return max;
    }

    protected override void Render(bool isModified)
    {
        target.SetMax(max.GetOrDefault(-1));
        target.Set(value.GetOrDefault(0), instant || !isModified);
    }
}
