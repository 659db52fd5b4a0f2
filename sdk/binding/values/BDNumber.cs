namespace Vantor.SDK;

/// <summary>A number. It can also be read truncated to an integer, and as a short text for players.</summary>
public class BDNumber : BindingDataType<double>, IBindingDataType<int>, IBindingDataType<float>, IBindingDataType<string>
{
    public BDNumber() { }

    public BDNumber(double _value) : base(_value) { }

    public BDNumber(int _value) : base(_value) { }

    public BDNumber(float _value) : base(_value) { }

    int IBindingDataType<int>.Value
    {
        // Values out of range are clamped, but positive infinity gives the minimum value.
        get => double.IsPositiveInfinity(Value) ? int.MinValue : (int)Value;
        set => Value = value;
    }

    float IBindingDataType<float>.Value
    {
        get => (float)Value;
        set => Value = value;
    }

    string IBindingDataType<string>.Value
    {
        get => Value.ToStringShortened();
        set
        {
            if (double.TryParse(value, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.CurrentCulture, out var number))
                Value = number;
        }
    }

    // NaN and the infinities always count as a change.
    protected override bool IsEquals(double _previous, double _value) => Math.Abs(_previous - _value) <= double.Epsilon;
}
