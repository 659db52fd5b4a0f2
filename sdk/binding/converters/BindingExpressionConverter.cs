/*
 * Feeds the bound number to a formula as x and casts the result to the binder's type. Both types
 * must be in NumericTypes.
 */
namespace Vantor.SDK;

/// <summary>Calculates with the value: `!BindingExpressionConverter { Expression: x * 100 }`.</summary>
public class BindingExpressionConverter : BindingConverter
{
    public static readonly HashSet<Type> NumericTypes =
    [
        typeof(decimal), typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int), typeof(float), typeof(double),
    ];

    /// <summary>
    /// The initial formula passes the value through unchanged.
    /// </summary>
    [Description("a formula of the value x")] public Expression Expression = new("x");

    public override bool CanConvertFrom(Type _type) => NumericTypes.Contains(_type);

    public override bool CanConvertTo(Type _from, Type _to) => NumericTypes.Contains(_to);

    public override T Convert<T>(IBindingDataType _bindedValue)
    {
        if (!ExSystemObject.TryCast(_bindedValue.Value, out double x))
            return default;
        try
        {
            // With x * 100, a value of 0.25 gives 25. A failure in the formula or in the cast ends
            // in the default of T.
            return ExSystemObject.Cast<T>(Expression.Evaluate(new Expression.Arg("x", x)));
        }
        catch (Exception)
        {
            // The formula has logged its own mistake.
            return default;
        }
    }
}
