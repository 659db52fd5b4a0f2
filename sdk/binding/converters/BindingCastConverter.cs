namespace Vantor.SDK;

/// <summary>Shows any value as the type that is drawn: texts as numbers, numbers as flags, everything as a text.</summary>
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
