using System.Reflection;

namespace Vantor.SDK;

/// <content>Copies of whole object graphs.</content>
public static partial class ExSystemObject
{
    static readonly Func<object, object> CloneMethod = typeof(object)
        .GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)
        .CreateDelegate<Func<object, object>>();

    static readonly MethodInfo rehashSet = new Action<HashSet<object>>(Rehash).Method.GetGenericMethodDefinition();

    static readonly Dictionary<Type, FieldInfo[]> fieldsToCopy = [];

    /// <summary>Returns true for strings, types and plain values, which a shallow copy already copies.</summary>
    public static bool IsPrimitive(this Type type) =>
        type == typeof(string) || typeof(Type).IsAssignableFrom(type) || type.IsPrimitive;

    public static M DeepClone<M>(M a) => (M)DeepCloneAdvanced((object)a);

    /// <summary>Copies everything that is reachable, except engine objects, which stay shared, and delegates, which become null.</summary>
    public static object DeepCloneAdvanced(object obj) => DeepClone_Internal(obj, new(ReferenceEqualityComparer.Instance), null);

    public static M DeepCloneAdvanced<M>(M _obj) => (M)DeepCloneAdvanced((object)_obj);

    /// <summary>Copies into an existing object. Its own plain fields keep their values.</summary>
    public static void DeepCloneAdvanced(object _from, object _to) =>
        DeepClone_Internal(_from, new(ReferenceEqualityComparer.Instance), _to);

    static object DeepClone_Internal(object obj, Dictionary<object, object> visited, object _target)
    {
        if (obj == null || (_target == null && obj is EngineObject))
            return obj;
        var type = obj.GetType();
        if (type.IsPrimitive() || type.IsEnum)
            return obj;
        if (visited.TryGetValue(obj, out var known))
            return known;
        if (obj is Delegate)
            return null;

        (obj as IStored)?.BeforeStored();
        _target ??= CloneMethod(obj);
        visited.Add(obj, _target);
        if (_target is Array array && !type.GetElementType().IsPrimitive())
            ForEach(array, (copy, index) => copy.SetValue(DeepClone_Internal(copy.GetValue(index), visited, null), index));
        foreach (var field in FieldsToCopy(type))
            field.SetValue(_target, DeepClone_Internal(field.GetValue(obj), visited, null));
        if (_target is IDictionary map)
            Rehash(map);
        else if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(HashSet<>))
            rehashSet.MakeGenericMethod(type.GetGenericArguments()).Invoke(null, [_target]);
        (_target as IStored)?.AfterLoaded();
        return _target;
    }

    // The fields are ordered from the topmost base class down, so that a class overrides what its bases copied.
    static FieldInfo[] FieldsToCopy(Type type)
    {
        if (fieldsToCopy.TryGetValue(type, out var fields))
            return fields;
        var found = new List<FieldInfo>();
        for (var owner = type; owner != null; owner = owner.BaseType)
            found.InsertRange(0, Array.FindAll(
                owner.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly),
                field => !field.FieldType.IsPrimitive()));
        return fieldsToCopy[type] = found.ToArray();
    }

    // Keys that are compared by reference have new hash codes in the copy, and would no longer be found.
    static void Rehash(IDictionary map)
    {
        var entries = new List<DictionaryEntry>(map.Count);
        foreach (DictionaryEntry entry in map)
            entries.Add(entry);
        map.Clear();
        foreach (var (key, value) in entries)
            map.Add(key, value);
    }

    static void Rehash<T>(HashSet<T> set)
    {
        var items = new List<T>(set);
        set.Clear();
        set.UnionWith(items);
    }

    /// <summary>Calls the action for every element, the first dimension fastest. The list of indices is reused.</summary>
    public static void ForEach(this Array array, Action<Array, int[]> action)
    {
        if (array.LongLength == 0)
            return;
        var walker = new ArrayTraverse(array);
        do
            action(array, walker.Position);
        while (walker.Step());
    }

    class ArrayTraverse
    {
        public readonly int[] Position;
        readonly int[] maxLengths;

        public ArrayTraverse(Array array)
        {
            Position = new int[array.Rank];
            maxLengths = new int[array.Rank];
            for (var i = 0; i < maxLengths.Length; i++)
                maxLengths[i] = array.GetLength(i) - 1;
        }

        public bool Step()
        {
            for (var i = 0; i < Position.Length; i++)
            {
                if (Position[i] < maxLengths[i])
                {
                    Position[i]++;
                    Array.Clear(Position, 0, i);
                    return true;
                }
            }
            return false;
        }
    }
}
