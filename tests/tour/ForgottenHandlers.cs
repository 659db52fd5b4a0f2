using System.Reflection;

namespace Cloverfold.Tests;

/// <summary>Finds events that still call destroyed objects, in everything that the game's static fields lead to.</summary>
sealed class ForgottenHandlers
{
    const BindingFlags declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Assembly[] assemblies = GameAssemblies.All;

    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    readonly Queue<object> due = [];
    readonly SortedSet<string> found = [];

    /// <summary>Returns a line for each event and handler.</summary>
    public static SortedSet<string> Find()
    {
        var search = new ForgottenHandlers();
        foreach (var assembly in assemblies)
            foreach (var type in assembly.GetTypes())
                if (!type.ContainsGenericParameters)
                    search.VisitFields(type, null);
        while (search.due.TryDequeue(out var next))
            if (next is IEnumerable items && Array.IndexOf(assemblies, next.GetType().Assembly) < 0)
                foreach (var item in items)
                    search.Visit(item, null);
            else
                for (var type = next.GetType(); type != null; type = type.BaseType)
                    if (Array.IndexOf(assemblies, type.Assembly) >= 0)
                        search.VisitFields(type, next);
        return search.found;
    }

    void VisitFields(Type type, object owner)
    {
        foreach (var field in type.GetFields(declared | (owner == null ? BindingFlags.Static : BindingFlags.Instance)))
            if (!field.IsLiteral && !field.FieldType.IsValueType && !field.FieldType.IsPointer)
                Visit(field.GetValue(owner), field);
    }

    void Visit(object value, FieldInfo field)
    {
        if (value is Delegate handlers)
        {
            foreach (var handler in field == null ? [] : handlers.GetInvocationList())
                if (IsDestroyed(handler.Target) || IsClosureOfDestroyed(handler.Target))
                    found.Add($"{field.DeclaringType.Name}.{field.Name} still calls {handler.Method.DeclaringType}.{handler.Method.Name} of a destroyed object");
        }
        else if (value is not (null or string or MemberInfo or Assembly) && !value.GetType().IsValueType && !IsDestroyed(value) && seen.Add(value))
            due.Enqueue(value);
    }

    static bool IsDestroyed(object value) => value is EngineObject && !EngineObject.IsAlive(value);

    static bool IsClosureOfDestroyed(object target) => target?.GetType() is { } type && type.Name.StartsWith("<>c__", StringComparison.Ordinal)
        && Array.Exists(type.GetFields(), field => IsDestroyed(field.GetValue(target)));
}
