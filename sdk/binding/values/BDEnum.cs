/*
 * Stores one enum member and offers it as a number, a text or a boxed Enum. The numeric properties
 * go through Number, which casts both ways, and they all end in the inherited Value.
 */
namespace Vantor.SDK;

/// <summary>An enum value. It can also be read as its number.</summary>
public class BDEnum<T> : BindingDataType<T>, IBindingDataType<int>, IBindingDataType<double>, IBindingDataType<float>,
    IBindingDataType<string>, IBindingDataType<Enum> where T : struct, Enum
{
    public BDEnum() { }

    public BDEnum(T _value) : base(_value) { }

    int IBindingDataType<int>.Value
    {
        get => Number;
        set => Number = value;
    }

    double IBindingDataType<double>.Value
    {
        get => Number;
        // The cast cuts off the fraction, so 2.9 selects the member numbered 2.
        set => Number = (int)value;
    }

    float IBindingDataType<float>.Value
    {
        get => Number;
        set => Number = (int)value;
    }

    string IBindingDataType<string>.Value
    {
        get => Value.ToString();
        set
        {
            // Text that cannot be cast keeps the present member and raises no event.
            if (ExSystemObject.TryCast(value, out T member))
                Value = member;
        }
    }

    Enum IBindingDataType<Enum>.Value
    {
        get => Value;
        set => Value = value is T member ? member : throw new InvalidCastException($"{value} is no {typeof(T).Name}");
    }

    int Number
    {
        get => ExSystemObject.Cast<int>(Value);
        set => Value = ExSystemObject.Cast<T>(value);
    }
}
