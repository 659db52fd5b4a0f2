namespace Vantor.SDK;

/// <summary>Converts any value to the binder's type: strings to numbers, numbers to flags, and anything to a string.</summary>
public class BindingCastConverter : BindingConverter
{
    public override bool CanConvertFrom(Type _type) => true;

    public override bool CanConvertTo(Type _from, Type _to) => true;

    public override T Convert<T>(IBindingDataType _bindedValue)
    {
        if (_bindedValue is IBindingDataType<T> typed)
            return typed.Value;
        var value = _bindedValue.Value;
        if (ExSystemObject.TryCast(value, out T cast))
            return cast;
        return typeof(T) == typeof(string) ? (T)(object)value?.ToString() : default;
    }
}
