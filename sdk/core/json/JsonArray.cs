namespace Vantor.SDK;

/// <summary>The list of a <see cref="JsonObject"/> document, with the same kinds of values.</summary>
public class JsonArray : List<object>
{
    public JsonArray() { }

    public JsonArray(IEnumerable<object> collection) : base(collection) { }

    public JsonArray(int capacity) : base(capacity) { }

    public string ToJson() => ToJson(this);

    public static string ToJson(JsonArray _object) => Serializer.Serialize(_object);

    /// <summary>Null when the text holds no array. Throws for malformed numbers and "\u" escapes.</summary>
    public static JsonArray FromJson(string _jsonString) => Parser.Parse(_jsonString) as JsonArray;

    /// <summary>Clears this array and all nested containers in place, which affects every reference to them.</summary>
    public void ClearRecursive()
    {
        foreach (var value in this)
            ClearNested(value);
        Clear();
    }

    internal static void ClearNested(object value)
    {
        if (value is JsonObject nested)
            nested.ClearRecursive();
        else if (value is JsonArray array)
            array.ClearRecursive();
    }
}
