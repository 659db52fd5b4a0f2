using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Vantor.SDK;

/// <summary>Members by name, default instances, and how types relate.</summary>
public static partial class ExType
{
    public const BindingFlags instanceBindingFlags =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    public const BindingFlags staticBindingFlags =
        BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    [GeneratedRegex(@".+(?=\s*\(Clone\))|.+")]
    private static partial Regex matchPrefabName { get; }

    /// <summary>Null when there is no such field.</summary>
    public static M GetFieldValue<M>(Type type, object provider, string fieldName, BindingFlags bindingAttr) =>
        (M)Field(type, fieldName, bindingAttr)?.GetValue(provider);

    public static M GetFieldValue<M>(object provider, string fieldName, BindingFlags bindingAttr) =>
        GetFieldValue<M>(provider?.GetType(), provider, fieldName, bindingAttr);

    public static M GetStaticFieldValue<M>(Type type, string fieldName, BindingFlags bindingAttr) =>
        GetFieldValue<M>(type, null, fieldName, bindingAttr);

    /// <summary>Does nothing when there is no such field.</summary>
    public static void SetFieldValue(Type type, object provider, string fieldName, object _value, BindingFlags bindingAttr) =>
        Field(type, fieldName, bindingAttr)?.SetValue(provider, _value);

    public static void SetFieldValue(object provider, string fieldName, object _value, BindingFlags bindingAttr) =>
        SetFieldValue(provider?.GetType(), provider, fieldName, _value, bindingAttr);

    /// <summary>Null when there is no such property.</summary>
    public static M GetPropertyValue<M>(Type type, object provider, string propertyName, BindingFlags bindingAttr,
        object[] index = null)
    {
        ArgumentNullException.ThrowIfNull(provider);
        return (M)Property(type, propertyName, bindingAttr)?.GetValue(provider, index);
    }

    public static M GetPropertyValue<M>(object provider, string propertyName, BindingFlags bindingAttr, object[] index = null) =>
        GetPropertyValue<M>(provider?.GetType(), provider, propertyName, bindingAttr, index);

    /// <summary>Throws if there is no such property.</summary>
    public static M GetStaticPropertyValue<M>(Type type, string propertyName, BindingFlags bindingAttr, object[] index = null) =>
        (M)Property(type, propertyName, bindingAttr).GetValue(null, index);

    public static M[] GetCustomAttributes<M>(ICustomAttributeProvider provider, bool inherit) where M : Attribute
    {
        ArgumentNullException.ThrowIfNull(provider);
        return (M[])provider.GetCustomAttributes(typeof(M), inherit);
    }

    static FieldInfo Field(Type type, string fieldName, BindingFlags bindingAttr)
    {
        ArgumentNullException.ThrowIfNull(type);
        ArgumentNullException.ThrowIfNull(fieldName);
        if (fieldName.Length == 0)
            throw new ArgumentException("No field name specified.", nameof(fieldName));
        return type.GetField(fieldName, bindingAttr);
    }

    static PropertyInfo Property(Type type, string propertyName, BindingFlags bindingAttr)
    {
        ArgumentNullException.ThrowIfNull(propertyName);
        if (propertyName.Length == 0)
            throw new ArgumentException("No property name specified.", nameof(propertyName));
        return type.GetProperty(propertyName, bindingAttr);
    }

    /// <summary>
    /// Creates an instance to deserialize into. Strings and arrays are empty, and engine objects are never created. If the type
    /// has no parameterless constructor, no constructor runs.
    /// </summary>
    public static object CreateDefaultSerialization(Type _type)
    {
        if (_type == typeof(string))
            return "";
        if (typeof(EngineObject).IsAssignableFrom(_type))
            return null;
        if (_type.IsArray)
            return Array.CreateInstance(_type.GetElementType() ?? typeof(object), 0);
        return _type.IsValueType || _type.GetConstructor(Type.EmptyTypes) != null
            ? Activator.CreateInstance(_type)
            : RuntimeHelpers.GetUninitializedObject(_type);
    }

    public static M CreateDefaultSerialization<M>() => (M)CreateDefaultSerialization(typeof(M));

    /// <summary>Whether the type is an M or a collection of M.</summary>
    public static bool IsType<M>(Type _containerType) =>
        typeof(M).IsAssignableFrom(_containerType) || typeof(ICollection<M>).IsAssignableFrom(_containerType);

    /// <summary>Returns the element type of a list or array, and null for dictionaries and other types.</summary>
    public static Type GetElementType(Type _collectionType)
    {
        if (!typeof(ICollection).IsAssignableFrom(_collectionType))
            return null;
        for (var type = _collectionType; type != null && type != typeof(object); type = type.BaseType)
        {
            if (type.IsArray)
                return type.GetElementType();
            if (type.IsGenericType)
                return type.GetGenericArguments() is [var element] ? element : null;
        }
        return null;
    }

    /// <summary>The type argument with which a type uses a generic base class or interface, or null.</summary>
    public static Type GetGenericTypeArgument(Type _type, Type _baseGenericType, int _argumentIndex)
    {
        if (_baseGenericType.IsInterface)
        {
            foreach (var type in _type.GetInterfaces())
                if (Uses(type))
                    return ExList.Get(type.GetGenericArguments(), _argumentIndex);
            return null;
        }
        for (var type = _type; type != null; type = type.BaseType)
            if (Uses(type))
                return ExList.Get(type.GetGenericArguments(), _argumentIndex);
        return null;

        bool Uses(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == _baseGenericType;
    }

    /// <summary>
    /// A common base class: the most general abstract one if there is any, else the most derived one, which for a single
    /// type is the type itself.
    /// </summary>
    public static Type GetParentType(IEnumerable<Type> _types, bool _prioritizeAbstract = false)
    {
        // Base classes form a chain, so those shared by all types are the tail of any one type's chain.
        List<Type> shared = null;
        foreach (var given in _types)
        {
            if (shared == null)
            {
                shared = [];
                for (var type = given; type != null; type = type.BaseType)
                    shared.Add(type);
            }
            else
                shared.RemoveAll(type => !type.IsAssignableFrom(given));
        }
        return shared?.FindLast(type => type.IsAbstract) ?? ExList.First(shared, typeof(object));
    }

    /// <summary>The full name with dots before nested types too.</summary>
    public static string FullNameDots(this Type _type) => _type?.FullName?.Replace('+', '.');

    /// <summary>The name of the template that an object was cloned from.</summary>
    public static string GetPrefabName(EngineObject instance) => matchPrefabName.Match(instance.ObjectName).Value;
}
