namespace Vantor.Engine;

/// <summary>
/// Converts the values that pass between variables, ports and fields. Numbers convert to each other, anything to a text, and an object
/// or component to another component of the same object. Other conversions are added here.
/// </summary>
public static class ValueConverters
{
    /// <summary>Returns a function that converts between two types, or null.</summary>
    public delegate Func<object?, object?>? Finder(Type from, Type to);

    /// <summary>Returns a getter that gives the value of another getter as the target type, or null.</summary>
    public delegate Func<object?>? FlowFinder(Type source, Type target, Func<object?> getter);

    /// <summary>Asked in order for a value that does not have the wanted type.</summary>
    public static event Finder? Find;

    /// <summary>Asked in order when a value output is connected to an input of another type.</summary>
    public static event FlowFinder? FindInFlow;

    public static void Add<TFrom, TTo>(Func<TFrom, TTo> convert) =>
        Find += (from, to) => to == typeof(TTo) && typeof(TFrom).IsAssignableFrom(from) ? value => convert((TFrom)value!) : null;

    /// <summary>Returns the value as that type, or the default when it cannot be converted.</summary>
    public static T? Convert<T>(object? value) => TryConvert(value, typeof(T), out var result) && result is T typed ? typed : default;

    public static bool TryConvert(object? value, Type to, out object? result)
    {
        result = null;
        if (!EngineObject.IsAlive(value))
            return !to.IsValueType;
        result = to.IsInstanceOfType(value) ? value : FindConverter(value.GetType(), to)?.Invoke(value) ?? ConvertBuiltIn(value, to);
        return result != null;
    }

    internal static Func<object?>? FindGetter(Type source, Type target, Func<object?> getter)
    {
        foreach (var finder in Delegate.EnumerateInvocationList(FindInFlow))
            if (finder(source, target, getter) is { } found)
                return found;
        return null;
    }

    static Func<object?, object?>? FindConverter(Type from, Type to)
    {
        foreach (var finder in Delegate.EnumerateInvocationList(Find))
            if (finder(from, to) is { } found)
                return found;
        return null;
    }

    static object? ConvertBuiltIn(object value, Type to)
    {
        if (to == typeof(string))
            return System.Convert.ToString(value, CultureInfo.InvariantCulture);
        if (to.IsPrimitive && value.GetType().IsPrimitive)
            return System.Convert.ChangeType(value, to, CultureInfo.InvariantCulture);
        var owner = value is SceneComponent component ? component.SceneObject : value as SceneObject;
        if (owner == null)
            return null;
        return to == typeof(SceneObject) ? owner : to == typeof(Vector3) ? owner.Transform.Position : owner.Get(to);
    }
}
