using System.Reflection;

namespace Vantor.SDK;

/// <summary>The classes that derive from a base class marked with <see cref="RuntimeTypeCacheAttribute"/>.</summary>
public static class RuntimeTypeCache
{
    static readonly Dictionary<Type, Type[]> _runtimeCache = [];

    /// <summary>By full name. Throws for a base class without the mark.</summary>
    public static IReadOnlyList<Type> GetDerivedTypes(Type _type)
    {
        if (_runtimeCache.TryGetValue(_type, out var derived))
            return derived;
        var mark = _type.GetCustomAttribute<RuntimeTypeCacheAttribute>() ?? throw new InvalidOperationException(
            $"Unable to find derived types for {_type.FullName}. It may be missing attribute {nameof(RuntimeTypeCacheAttribute)}");
        var found = new List<Type>();
        foreach (var type in StoredClasses.Derived(_type, withBases: true))
            if ((mark.IncludeAbstract || !type.IsAbstract)
                && (mark.IncludeGeneric || !type.ContainsGenericParameters))
                found.Add(type);
        return _runtimeCache[_type] = found.ToArray();
    }

    /// <summary>A new instance, made by the constructor without arguments.</summary>
    public static object Create(Type _type) => Activator.CreateInstance(_type);
}
