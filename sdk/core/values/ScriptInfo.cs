namespace Vantor.SDK;

/// <summary>The classes that derive from a base class, in a stable order.</summary>
public class ScriptInfo
{
    readonly record struct Filter(Type Type, bool IncludeBase, bool IncludeNull, bool IncludeAbstract);

    static readonly Dictionary<Filter, ScriptInfo> scriptSearchIndexer = [];

    public readonly Type BaseClass;

    /// <summary>May start with a null, which stands for no class.</summary>
    public readonly List<Type> Subtypes = [];

    /// <summary>Labels with the path from the base class, one for each of the <see cref="Subtypes"/>.</summary>
    public readonly List<string> Names = [];

    /// <summary>Labels with the class's own name only.</summary>
    public readonly List<string> NamesFlat = [];

    ScriptInfo(Filter filter)
    {
        BaseClass = filter.Type;
        Subtypes.AddRange(StoredClasses.Derived(BaseClass));
        if (filter.IncludeBase && (filter.IncludeAbstract || !BaseClass.IsAbstract))
            Subtypes.Add(BaseClass);
        ExList.StableSort(Subtypes, (a, b) => string.Compare(GetFullPath(a, BaseClass), GetFullPath(b, BaseClass), StringComparison.CurrentCulture));
        if (filter.IncludeNull)
            Subtypes.Insert(0, null);

        foreach (var type in Subtypes)
        {
            var twins = type == null ? null : Subtypes.FindAll(other => other?.Name == type.Name);
            var suffix = twins?.Count > 1 ? $" (from {type.Assembly.FullName})" : "";
            Names.Add(type == null ? "noone" : GetFullPath(type, BaseClass) + suffix);
            NamesFlat.Add(type == null ? "noone" : type.Name + suffix);
        }
    }

    public static IReadOnlyList<Type> AllTypes => StoredClasses.All;

    public Type this[int _i] => ExList.Get(Subtypes, _i);

    public static ScriptInfo Get(Type _baseClass, bool _includeBase, bool _includeNull, bool _includeAbstract)
    {
        var filter = new Filter(_baseClass, _includeBase, _includeNull, _includeAbstract);
        return scriptSearchIndexer.GetOrDefault(filter) ?? (scriptSearchIndexer[filter] = new ScriptInfo(filter));
    }

    /// <summary>Does the same without caching the result.</summary>
    public static ScriptInfo GetOnce(Type _baseClass, bool _includeBase, bool _includeNull, bool _includeAbstract) =>
        new(new Filter(_baseClass, _includeBase, _includeNull, _includeAbstract));

    public int FindIndex(Type _targetClass) => Subtypes.IndexOf(_targetClass);

    /// <summary>The names from just below the base class down to the type, such as "Mid/Leaf".</summary>
    public static string GetFullPath(Type _type, Type _baseClass, string _previousPath = "")
    {
        var path = string.IsNullOrEmpty(_previousPath) ? _type.Name : _type.Name + "/" + _previousPath;
        var above = _type.BaseType;
        return _type == _baseClass || above == null || above == typeof(object) || above == _baseClass || above.IsGenericType
            ? path
            : GetFullPath(above, _baseClass, path);
    }
}
