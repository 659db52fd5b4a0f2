namespace Vantor.Engine;

/// <summary>
/// One deep copy of a graph of objects. If two fields share an object in the original, they share its copy. References to copied objects point at the
/// copies, and all other references are unchanged. At the end, <see cref="IStored"/> objects are notified.
/// </summary>
public sealed class CopyPass
{
    static readonly Stack<CopyPass> spare = new();

    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    readonly List<IStored> notices = [];

    CopyPass() { }

    /// <summary>Starts a copy; <see cref="End"/> it when all fields are in place.</summary>
    public static CopyPass Begin()
    {
        lock (spare)
            return spare.Count > 0 ? spare.Pop() : new CopyPass();
    }

    /// <summary>Registers the copy of an asset, so that references to the original point at the copy.</summary>
    public void Add(EngineObject original, EngineObject copy) => copies.Add(original, copy);

    /// <summary>Copies the stored fields of one object to another of the same class.</summary>
    public void CopyFields(object from, object to)
    {
        if (from is IStored stored)
            stored.BeforeStored();
        StoredType.Of(from.GetType()).CopyFields(from, to, this);
        if (to is IStored copied)
            notices.Add(copied);
    }

    /// <summary>Returns the value to put into the copied field.</summary>
    public object? Copy(object? value)
    {
        if (value == null)
            return null;
        if (value is EngineObject reference)
            return copies.TryGetValue(reference, out var twin) ? twin : TreeCopy.Repoint(reference);
        var type = StoredType.Of(value.GetType());
        if (type.Kind == StoredKind.Value)
            return value;
        if (type.Kind == StoredKind.Record)
            return CopyRecord(type, value);
        if (copies.TryGetValue(value, out var known))
            return known;
        switch (type.Kind)
        {
            case StoredKind.Plain:
                var copy = type.New();
                copies.Add(value, copy);
                CopyFields(value, copy);
                return copy;
            case StoredKind.Array:
                var array = (Array)((Array)value).Clone();
                copies.Add(value, array);
                if (StoredType.Of(type.Item!).Kind != StoredKind.Value)
                    for (int i = 0; i < array.Length; i++)
                        array.SetValue(Copy(array.GetValue(i)), i);
                return array;
            case StoredKind.List:
                var list = (IList)type.New();
                copies.Add(value, list);
                foreach (var item in (IList)value)
                    list.Add(Copy(item));
                return list;
            case StoredKind.Map:
                var map = (IDictionary)type.New();
                copies.Add(value, map);
                foreach (DictionaryEntry entry in (IDictionary)value)
                    map.Add(Copy(entry.Key)!, Copy(entry.Value));
                return map;
            default:
                return null;
        }
    }

    /// <summary>Notifies every copied object that all fields are set.</summary>
    public void End()
    {
        foreach (var copied in notices)
            StoredFields.TellLoaded(copied);
        notices.Clear();
        copies.Clear();
        lock (spare)
            spare.Push(this);
    }

    object CopyRecord(StoredType type, object value)
    {
        // Boxed, so that the fields can be replaced in place; a copy of the box keeps the original as it was.
        var copy = type.New();
        foreach (var field in type.Fields)
            field.Set(copy, Copy(field.Get(value)));
        return copy;
    }
}
