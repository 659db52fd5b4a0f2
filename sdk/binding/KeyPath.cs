using System.Reflection;

namespace Vantor.SDK;

/// <summary>Reads properties by name. Each is searched once for a class, then called directly.</summary>
static class KeyPath
{
    static readonly Dictionary<string, string[]> split = [];
    static readonly Dictionary<(Type, string), MethodInvoker> getters = [];

    public static string[] Split(string _key)
    {
        if (!split.TryGetValue(_key, out var names))
            split[_key] = names = _key.Split('/');
        return names;
    }

    /// <summary>Null when there is no such property or it holds nothing bindable.</summary>
    public static IBindingDataType Read(object _owner, string _name)
    {
        var at = (_owner.GetType(), _name);
        if (!getters.TryGetValue(at, out var getter))
            getters[at] = getter = Find(at.Item1, _name)?.GetGetMethod(true) is { } method ? MethodInvoker.Create(method) : null;
        return getter?.Invoke(_owner) as IBindingDataType;
    }

    /// <summary>The one public property of that exact name; a static one only of the class itself.</summary>
    public static PropertyInfo Find(Type _type, string _name)
    {
        try
        {
            return _type.GetProperty(_name, BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static);
        }
        catch (AmbiguousMatchException)
        {
            return null;
        }
    }

    public static IEnumerable<string> BindableNames(Type _type)
    {
        foreach (var property in _type.GetProperties())
            if (typeof(IBindingDataType).IsAssignableFrom(property.PropertyType))
                yield return property.Name;
    }
}
