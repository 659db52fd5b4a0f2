namespace Vantor.SDK;

/// <summary>Several pictures for one value, such as bars that fill one after the other. Each shows its own share of it.</summary>
public class CompositeSlider : Slider
{
    [Stored] SliderReference[] sliders = [];
    float valueFull;

    /// <summary>The value that was assigned, which may be outside 0 to 1.</summary>
    public override float Value
    {
        get => valueFull;
        set
        {
            base.Value = valueFull = value;
            for (var i = sliders.Length - 1; i >= 0; i--)
                sliders[i].Show(value);
        }
    }

    /// <summary>Maps the range from In.Left to In.Right onto the range from Out.Left to Out.Right.</summary>
    public class SliderReference
    {
        public Slider Target;
        [Description("the range of the whole value in which this slider moves")] public FloatPair In = new(0, 1);
        [Description("the values that this slider has at the two ends of In")] public FloatPair Out = new(0, 1);

        internal void Show(float value)
        {
            var part = In.Left == In.Right ? 0 : Math.Clamp((value - In.Left) / (In.Right - In.Left), 0, 1);
            Target.Value = Out.Left + (Out.Right - Out.Left) * part;
        }
    }
}
