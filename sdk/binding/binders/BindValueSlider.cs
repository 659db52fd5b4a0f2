namespace Vantor.SDK;

/// <summary>Shows a value out of a fixed maximum.</summary>
public class BindValueSlider : BindLabel<float, UIValueSlider>
{
    public float ValueMultiplier = 1;
    public float MaxValue = 1;

    [Description("changes jump; otherwise the bar moves")]
    public bool Instant = true;

    protected override void Render() => target.Set(Value * ValueMultiplier, MaxValue, Instant);
}
