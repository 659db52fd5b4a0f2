/*
 * Turns a bound number into text for players. Convert unwraps the bound value, which may be
 * missing, TextOf picks the text, and the cast fits it to the type the binder asked for.
 */
namespace Vantor.SDK;

/// <summary>Formats a number for players, in the short form or with a format such as `0.0`.</summary>
public class BindingNumberToString : BindingConverter
{
    [Description("shows nothing for 1, as for a single piece")]
    public bool hideOne;
    public bool shorten = true;
    [Description("a number format such as 0.0; it is used when shorten is off")] public string format = "";

    public override bool CanConvertFrom(Type _type) =>
        _type == typeof(int) || _type == typeof(double) || _type == typeof(float) || _type == typeof(short);

    public override bool CanConvertTo(Type _from, Type _to) => _to == typeof(string);

    public override T Convert<T>(IBindingDataType _bindedValue) => ExSystemObject.Cast<T>(TextOf(_bindedValue?.Value));

    string TextOf(object _value)
    {
        if (_value == null)
            return "";
        var number = ExSystemObject.Cast<double>(_value);
        // The tolerance covers rounding, so 1.005 gives a single space while 1.02 is formatted. A
        // null value has already given an empty text.
        if (hideOne && Math.Abs(number - 1) < 0.01)
            return " ";
        return shorten ? number.ToStringShortened() : number.ToString(format, CultureInfo.CurrentCulture);
    }
}
