using System.Reflection;

namespace Vantor.SDK;

/// <summary>Lets graphs use an <see cref="IDirectConvertible{T}"/> wherever a T is wanted.</summary>
public static class DirectConvertibleConverter
{
    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Init()
    {
        ValueConverters.Find -= TryConvert;
        ValueConverters.Find += TryConvert;
        ValueConverters.FindInFlow -= TryConvertInFlow;
        ValueConverters.FindInFlow += TryConvertInFlow;
    }

    public static Func<object, object> TryConvert(Type from, Type to)
    {
        var convertible = typeof(IDirectConvertible<>).MakeGenericType(to);
        if (!convertible.IsAssignableFrom(from))
            return null;
        var method = convertible.GetMethod(nameof(IDirectConvertible<>.ConvertToValue)) ?? throw new MissingMethodException("Method not found");
        return value => value == null ? null : method.Invoke(value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    public static Func<object> TryConvertInFlow(Type source, Type target, Func<object> getter) =>
        TryConvert(source, target) is { } convert ? () => convert(getter()) : null;
}
