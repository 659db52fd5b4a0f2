/*
 * Stores one flag and lets binders of numbers and text share it. The explicit properties go
 * through the inherited Value, so its change check and events apply to them too.
 */
namespace Vantor.SDK;

/// <summary>A flag. It can also be read as 1 or 0, and as "true" or "false".</summary>
public class BDBool : BindingDataType<bool>, IBindingDataType<int>, IBindingDataType<float>, IBindingDataType<double>, IBindingDataType<string>
{
    public BDBool() { }

    public BDBool(bool _value) : base(_value) { }

    int IBindingDataType<int>.Value
    {
        get => Value ? 1 : 0;
        // Only numbers above 0 count as true: 2 is stored as true and reads back as 1, -1 as
        // false.
        set => Value = value > 0;
    }

    float IBindingDataType<float>.Value
    {
        get => Value ? 1 : 0;
        set => Value = value > 0;
    }

    double IBindingDataType<double>.Value
    {
        get => Value ? 1 : 0;
        set => Value = value > 0;
    }

    string IBindingDataType<string>.Value
    {
        get => Value ? "true" : "false";
        set
        {
            if (ExSystemObject.TryCast(value, out bool flag))
                Value = flag;
        }
    }

    protected override bool IsEquals(bool _previous, bool _value) => _previous == _value;
}
