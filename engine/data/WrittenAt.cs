using System.Runtime.CompilerServices;

namespace Vantor.Engine;

/// <summary>Records during the content check where each object's fields were written.</summary>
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

    /// <summary>
    /// Returns the node of a field, or of its object if the field was left out. Returns null for objects that were loaded before recording began.
    /// </summary>
    public static DataNode? Find(object made, string field) =>
        places != null && places.TryGetValue(made, out var fields) ? fields.Find(field) ?? fields : null;
}
