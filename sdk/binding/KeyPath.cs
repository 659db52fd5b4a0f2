using System.Reflection;

namespace Vantor.SDK;

/// <summary>Reads properties by name. Each property is looked up once per class and then called directly.</summary>
static class KeyPath
{
    static readonly Dictionary<string, string[]> split = [];
    static readonly Dictionary<(Type, string), PropertyGetter> getters = [];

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
            getters[at] = getter = Find(at.Item1, _name)?.GetGetMethod(true) is { } method ? PropertyGetter.For(method) : null;
        return getter?.Read(_owner) as IBindingDataType;
    }

    /// <summary>Finds the public property with exactly that name. Inherited static properties do not count.</summary>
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
