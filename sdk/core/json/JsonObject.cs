namespace Vantor.SDK;

/// <summary>
/// The document in which everything is saved and sent: text keys to loosely typed values. Read from a text, a value is
/// null, a string, a long, a double, a bool, a <see cref="JsonObject"/> or a <see cref="JsonArray"/>.
/// <see cref="JSONHelper"/> reads it by type.
/// </summary>
public class JsonObject : Dictionary<string, object>
{
    public JsonObject() { }

    /// <summary>Makes a shallow copy of the entries.</summary>
    public JsonObject(IDictionary<string, object> _dictionary) : base(_dictionary) { }

    /// <summary>A missing key reads as null.</summary>
    public new object this[string _key]
    {
        get => this[_key, null];
        set => base[_key] = value;
    }

    /// <summary>Returns the default when the key is missing or its value is null.</summary>
    public object this[string _key, object _default] => TryGetValue(_key, out var value) ? value ?? _default : _default;

    public void Set(string _key, object _value) => base[_key] = _value;

    public string ToJson() => ToJson(this);

    public static string ToJson(JsonObject _object) => Serializer.Serialize(_object);

    /// <summary>The text for people to read: one entry a line.</summary>
    public override string ToString() => JsonFormatter.prettyPrint(ToJson()) ?? "";

    /// <summary>Null when the text holds no object. Throws for malformed numbers and "\u" escapes.</summary>
    public static JsonObject FromJson(string _jsonString) =>
        string.IsNullOrEmpty(_jsonString) ? null : Parser.Parse(_jsonString) as JsonObject;

    /// <summary>Clears this object and all nested containers in place, which affects every reference to them.</summary>
    public void ClearRecursive()
    {
        foreach (var value in Values)
            JsonArray.ClearNested(value);
        Clear();
    }
}
