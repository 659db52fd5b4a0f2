using System.Reflection;

namespace Vantor.Engine;

/// <summary>The classes of the engine and of everything built on it: only these can be named in designer data.</summary>
public static class StoredClasses
{
    static readonly Assembly engine = typeof(StoredClasses).Assembly;
    static readonly Lazy<ClassIndex> index = new(static () => new ClassIndex(FindAssemblies()));
    static readonly Lazy<List<Type>> all = new(static () => Sorted(index.Value.All));
    static readonly Dictionary<Assembly, bool> own = [];
    static readonly Dictionary<(string, Type), Type> found = [];

    /// <summary>All these classes, ordered by full name. The first call is slow, because it loads every class.</summary>
    public static IReadOnlyList<Type> All => all.Value;

    /// <summary>
    /// Returns all classes that derive from a class or implement an interface, ordered by full name. Abstract ones are included only with
    /// `withBases`.
    /// </summary>
    public static List<Type> Derived(Type from, bool withBases = false) => Sorted(index.Value.Derived(from))
        .FindAll(type => (withBases || type is { IsAbstract: false, ContainsGenericParameters: false }) && from.IsAssignableFrom(type));

    /// <summary>Whether any of our classes derives from this one.</summary>
    internal static bool HasDerived(Type type) => index.Value.HasDerived(type);

    /// <summary>Finds the class with a short or full name that fits a field of the given type. Returns null and the reason when there is none.</summary>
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

    /// <summary>Whether a class belongs to the engine or to something built on it.</summary>
    public static bool IsOwn(Type type)
    {
        lock (own)
        {
            if (!own.TryGetValue(type.Assembly, out bool answer))
                own[type.Assembly] = answer = IsBuiltOnEngine(type.Assembly);
            return answer;
        }
    }

    static Type? Search(string name, Type fitting, out string problem)
    {
        problem = "";
        var named = index.Value.Find(name);
        if (named == null)
        {
            problem = $"there is no class '{name}'{Hint(name, fitting)}";
            return null;
        }
        var fits = named.ConvertAll(static entry => entry.Type).FindAll(fitting.IsAssignableFrom);
        // A class that is nested in another, such as one of a test, does not take its short name from a class of the game.
        if (fits.Count > 1 && fits.FindAll(static type => !type.IsNested) is [var outer])
            return outer;
        if (fits.Count == 1)
            return fits[0];
        problem = fits.Count > 1
            ? $"'{name}' may be {string.Join(" or ", fits.ConvertAll(type => type.FullName))}: write the full name"
            : $"the class '{name}' is no {fitting.Name}{Hint(name, fitting)}";
        return null;
    }

    static string Hint(string name, Type fitting) => NearestNames.Hint(name, Derived(fitting).ConvertAll(static type => type.Name));

    static List<Type> Sorted(List<ClassIndex.Entry> entries)
    {
        var sorted = new List<ClassIndex.Entry>(entries);
        sorted.Sort(static (a, b) => string.CompareOrdinal(a.FullName, b.FullName));
        return sorted.ConvertAll(static entry => entry.Type);
    }

    static bool IsBuiltOnEngine(Assembly assembly) =>
        assembly == engine || Array.Exists(assembly.GetReferencedAssemblies(), static name => name.Name == engine.GetName().Name);

    // Loads the program's assemblies now. They would otherwise load lazily, and one whose classes only data names would be missing.
    static List<Assembly> FindAssemblies()
    {
        var found = new List<Assembly> { engine };
        var home = engine.GetName().Name!.Split('.')[0] + ".";
        var queue = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies());
        while (queue.TryDequeue(out var assembly))
        {
            if (found.Contains(assembly) || assembly.IsDynamic || !IsBuiltOnEngine(assembly))
                continue;
            found.Add(assembly);
            foreach (var name in assembly.GetReferencedAssemblies())
                if (name.Name!.StartsWith(home, StringComparison.Ordinal))
                    queue.Enqueue(Assembly.Load(name));
        }
        return found;
    }
}
