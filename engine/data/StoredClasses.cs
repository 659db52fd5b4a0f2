using System.Reflection;

namespace Vantor.Engine;

/// <summary>The classes of the engine and of everything built on it: only these can be named in designer data.</summary>
public static class StoredClasses
{
    static readonly Assembly engine = typeof(StoredClasses).Assembly;
    static readonly Lazy<List<Assembly>> assemblies = new(FindAssemblies);
    static readonly Lazy<Dictionary<string, List<Type>>> byName = new(IndexNames);
    static readonly Dictionary<Assembly, bool> own = [];
    static readonly Dictionary<(string, Type), Type> found = [];

    /// <summary>All of them, by full name.</summary>
    public static IReadOnlyList<Type> All => all.Value;
    static readonly Lazy<List<Type>> all = new(() =>
    {
        var found = new List<Type>();
        foreach (var assembly in assemblies.Value)
            foreach (var type in assembly.GetTypes())
                if (!type.Name.StartsWith('<'))
                    found.Add(type);
        found.Sort((a, b) => string.CompareOrdinal(a.FullName, b.FullName));
        return found;
    });

    /// <summary>Whether any of our classes derives from this one.</summary>
    internal static bool HasDerived(Type type) => bases.Value.Contains(type.IsGenericType ? type.GetGenericTypeDefinition() : type);
    static readonly Lazy<HashSet<Type>> bases = new(() =>
    {
        var found = new HashSet<Type>();
        foreach (var type in All)
            if (type.BaseType is { } above)
                found.Add(above.IsGenericType ? above.GetGenericTypeDefinition() : above);
        return found;
    });

    /// <summary>All classes that can be made and that derive from a class or offer an interface, by full name.</summary>
    public static List<Type> Derived(Type from)
    {
        var found = new List<Type>();
        foreach (var type in All)
            if (type is { IsAbstract: false, IsInterface: false, ContainsGenericParameters: false } && type != from && from.IsAssignableFrom(type))
                found.Add(type);
        return found;
    }

    /// <summary>The class of a short or full name that fits a field of the given type. Null, with the reason, when there is none.</summary>
    public static Type? Find(string name, Type fitting, out string problem)
    {
        problem = "";
        lock (found)
            if (found.TryGetValue((name, fitting), out var known))
                return known;
        var type = Search(name.Replace('+', '.'), fitting, out problem);
        if (type != null)
            lock (found)
                found[(name, fitting)] = type;
        return type;
    }

    static Type? Search(string name, Type fitting, out string problem)
    {
        problem = "";
        if (!byName.Value.TryGetValue(name, out var candidates))
        {
            problem = $"there is no class '{name}'{NearestNames.Hint(name, Derived(fitting).ConvertAll(type => type.Name))}";
            return null;
        }
        var fits = candidates.FindAll(fitting.IsAssignableFrom);
        if (fits.Count == 1)
            return fits[0];
        problem = fits.Count > 1
            ? $"'{name}' may be {string.Join(" or ", fits.ConvertAll(type => type.FullName))}: write the full name"
            : $"the class '{name}' is no {fitting.Name}{NearestNames.Hint(name, Derived(fitting).ConvertAll(type => type.Name))}";
        return null;
    }

    /// <summary>Whether a class belongs to the engine or to something built on it.</summary>
    public static bool IsOwn(Type type)
    {
        lock (own)
        {
            if (!own.TryGetValue(type.Assembly, out bool answer))
                own[type.Assembly] = answer = type.Assembly == engine
                    || Array.Exists(type.Assembly.GetReferencedAssemblies(), name => name.Name == engine.GetName().Name);
            return answer;
        }
    }

    static Dictionary<string, List<Type>> IndexNames()
    {
        var index = new Dictionary<string, List<Type>>();
        foreach (var type in All)
        {
            Add(type.Name, type);
            var full = type.FullName!.Replace('+', '.');
            Add(full, type);
            if (type.IsNested)
                Add(full[(type.Namespace?.Length + 1 ?? 0)..], type);
        }
        return index;

        void Add(string name, Type type)
        {
            if (!index.TryGetValue(name, out var types))
                index[name] = types = [];
            if (!types.Contains(type))
                types.Add(type);
        }
    }

    // The program's own assemblies load late: one whose classes only data names would be missing without this.
    static List<Assembly> FindAssemblies()
    {
        var found = new List<Assembly> { engine };
        var home = engine.GetName().Name!.Split('.')[0] + ".";
        var queue = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies());
        while (queue.TryDequeue(out var assembly))
        {
            if (found.Contains(assembly) || assembly.IsDynamic)
                continue;
            var names = assembly.GetReferencedAssemblies();
            if (!Array.Exists(names, name => name.Name == engine.GetName().Name))
                continue;
            found.Add(assembly);
            foreach (var name in names)
                if (name.Name!.StartsWith(home, StringComparison.Ordinal))
                    queue.Enqueue(Assembly.Load(name));
        }
        return found;
    }
}
