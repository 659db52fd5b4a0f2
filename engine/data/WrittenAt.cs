using System.Runtime.CompilerServices;

namespace Vantor.Engine;

/// <summary>Remembers, while all content is checked, where in the texts each object's fields were written.</summary>
public static class WrittenAt
{
    static ConditionalWeakTable<object, DataNode>? places;

    internal static void Begin() => places = [];

    internal static void End() => places = null;

    internal static void Note(object made, DataNode fields)
    {
        if (places != null && !made.GetType().IsValueType)
            places.AddOrUpdate(made, fields);
    }

    /// <summary>Where a field was written, or its object when it was left out; null for what was loaded before.</summary>
    public static DataNode? Find(object made, string field) =>
        places != null && places.TryGetValue(made, out var fields) ? fields.Find(field) ?? fields : null;
}
