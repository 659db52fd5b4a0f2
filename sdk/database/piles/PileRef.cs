namespace Vantor.SDK;

/// <summary>A reference to a block or view of a pile entry. Designers write the pile and the entry: `levels tower-1`.</summary>
public struct PileRef<T> : IPileRef, IMadeFromText where T : class, IPileEntryContent
{
    string key;

    [NonSerialized]
    T data;

    /// <summary>The full key of the entry.</summary>
    public string Key
    {
        readonly get => key;
        set => (key, data) = (value, null);
    }

    public PileEntry Entry
    {
        readonly get => Pile.Get(key);
        set => Key = value?.Key ?? "";
    }

    /// <summary>Null when the entry does not exist or has no such block.</summary>
    public T Data
    {
        get => data ??= (typeof(PileAspect).IsAssignableFrom(typeof(T)) ? Pile.GetAspect(typeof(T), key) : (object)Pile.GetData(typeof(T), key)) as T;
        set => (key, data) = (value?.Entry?.Key ?? "", value);
    }

    IPileEntryContent IPileRef.Data
    {
        get => Data;
        set => Data = value as T;
    }

    public static implicit operator T(PileRef<T> reference) => reference.Data;
    public static implicit operator PileRef<T>(T data) => new() { Data = data };

    void IMadeFromText.MakeFromText(string text) => Key = PileUtilities.ReadKey(text);
}
