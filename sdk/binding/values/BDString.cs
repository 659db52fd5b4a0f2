namespace Vantor.SDK;

/// <summary>A string. It starts as null, which differs from an empty string.</summary>
public class BDString : BindingDataType<string>
{
    public BDString() { }

    public BDString(string _value) : base(_value) { }

    protected override bool IsEquals(string _previous, string _value) => _previous == _value;
}
