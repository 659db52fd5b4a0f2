/*
 * Turns an object's stored fields into JSON and fills an existing object from such text. Writing
 * goes back and forth between WriteFields, for objects, and the private Write, for values, lists
 * and maps. Both carry `line`, the chain of containers being written, so that a reference back to
 * one of them cannot recurse forever. Reading first converts the JSON to DataNodes and then lets
 * DataReader fill the target, inside a LoadPass that holds callbacks back until the outermost load
 * ends.
 */
using System.Text.Json;

namespace Vantor.Engine;

/// <summary>Stored fields as JSON. It is part of saved games, so its form never changes.</summary>
static class FieldJson
{
    const string ClassKey = "!";

    public static string Write(object source)
    {
        using var buffer = new MemoryStream();
        // The writer has to be disposed before the buffer is read, because that flushes its last
        // bytes.
        using (var json = new Utf8JsonWriter(buffer, new JsonWriterOptions { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
            WriteFields(json, source, null, []);
        return Encoding.UTF8.GetString(buffer.ToArray());
    }

    public static void Read(string json, object target)
    {
        using var document = JsonDocument.Parse(json);
        // Broken JSON throws before this point, with the depth untouched. From here on Leave must
        // run even if reading fails, or the depth would stay above zero and later loads would not
        // run their callbacks.
        LoadPass.Enter();
        try
        {
            new DataReader(new DataScope(), isLenient: true).ReadFields(target, ToNode(document.RootElement));
        }
        finally
        {
            LoadPass.Leave();
        }
    }

    static void WriteFields(Utf8JsonWriter json, object source, Type? declared, List<object> line)
    {
        if (source is IStored stored)
            stored.BeforeStored();
        line.Add(source);
        json.WriteStartObject();
        // The class is named only where the declared type does not already tell it. The root has
        // no declared type, so its class is not written, and Read must be given an object of the
        // right class.
        if (declared != null && declared != source.GetType())
            json.WriteString(ClassKey, source.GetType().FullName);
        foreach (var field in StoredType.Of(source.GetType()).Fields)
        {
            var value = field.Get(source);
            // A value that cannot be written is skipped, so its field stays unchanged when the JSON is read back.
            if (!CanWrite(value, line))
                continue;
            json.WritePropertyName(field.Name);
            // A boxed nullable has its underlying type. Without this, a struct in a nullable field
            // would look like another class and get a class key.
            Write(json, value, Nullable.GetUnderlyingType(field.Type) ?? field.Type, line);
        }
        json.WriteEndObject();
        // Only containers above count as a cycle, so one object in two sibling fields is written
        // twice.
        line.RemoveAt(line.Count - 1);
    }

    static bool CanWrite(object? value, List<object> line) =>
        value is null || (value is EngineObject asset ? EngineObject.IsAlive(asset) && AssetStore.PathOf(asset) != null
            : value is not IReadFromData && (value.GetType().IsValueType || (!line.Exists(above => ReferenceEquals(above, value)) && StoredType.Of(value.GetType()).Kind != StoredKind.None)));

    static void Write(Utf8JsonWriter json, object? value, Type declared, List<object> line)
    {
        // A list item or map value that cannot be written becomes null, so the items after it keep
        // their positions: a, an asset without a path, b gives [a,null,b].
        if (value == null || !CanWrite(value, line))
        {
            json.WriteNullValue();
            return;
        }
        switch (value)
        {
            case string text: json.WriteStringValue(text); return;
            case bool flag: json.WriteBooleanValue(flag); return;
            // JSON has no number for NaN or infinity, so those fall through to the char case below
            // and become text.
            case float number when float.IsFinite(number): json.WriteNumberValue(number); return;
            case double number when double.IsFinite(number): json.WriteNumberValue(number); return;
            case EngineObject asset: json.WriteStringValue(AssetStore.PathOf(asset)); return;
            case Type type: json.WriteStringValue(type.FullName); return;
            // Written as its number, so renaming a member leaves stored text readable, but
            // renumbering changes its meaning.
            case Enum: json.WriteRawValue(((Enum)value).ToString("D")); return;
            case DateTime or TimeSpan or Guid or DateTimeOffset:
                json.WriteStringValue(((IFormattable)value).ToString(value is DateTime or DateTimeOffset ? "O" : null, CultureInfo.InvariantCulture));
                return;
            case char or float or double: json.WriteStringValue(Convert.ToString(value, CultureInfo.InvariantCulture)); return;
        }
        var kind = StoredType.Of(value.GetType());
        if (value.GetType().IsPrimitive || value is decimal)
            json.WriteRawValue(((IFormattable)value).ToString(null, CultureInfo.InvariantCulture));
        else if (kind.Kind is StoredKind.Array or StoredKind.List)
        {
            line.Add(value);
            json.WriteStartArray();
            foreach (var item in (IList)value)
                Write(json, item, kind.Item!, line);
            json.WriteEndArray();
            line.RemoveAt(line.Count - 1);
        }
        else if (kind.Kind == StoredKind.Map)
        {
            line.Add(value);
            json.WriteStartObject();
            foreach (DictionaryEntry entry in (IDictionary)value)
            {
                json.WritePropertyName(entry.Key is Enum ? ((Enum)entry.Key).ToString("D") : Convert.ToString(entry.Key, CultureInfo.InvariantCulture)!);
                Write(json, entry.Value, kind.Item!, line);
            }
            json.WriteEndObject();
            line.RemoveAt(line.Count - 1);
        }
        else
            WriteFields(json, value, declared, line);
    }

    static DataNode ToNode(JsonElement json)
    {
        const string From = "JSON";
        switch (json.ValueKind)
        {
            case JsonValueKind.Object:
                var entries = new List<DataEntry>();
                string? tag = null;
                foreach (var member in json.EnumerateObject())
                    if (member.Name == ClassKey)
                        tag = member.Value.GetString();
                    else
                        entries.Add(new DataEntry(member.Name, 1, 1, ToNode(member.Value)));
                return new DataNode(From, 1, 1) { Kind = DataKind.Map, Tag = tag, Entries = entries };
            case JsonValueKind.Array:
                var items = new List<DataEntry>();
                foreach (var item in json.EnumerateArray())
                    items.Add(new DataEntry("", 1, 1, ToNode(item)));
                return new DataNode(From, 1, 1) { Kind = DataKind.List, Entries = items };
            case JsonValueKind.String:
                // IsQuoted tells text from bare numbers, true and false, which keep their raw JSON
                // form below.
                return new DataNode(From, 1, 1) { Kind = DataKind.Text, Text = json.GetString()!, IsQuoted = true };
            case JsonValueKind.Null:
                return new DataNode(From, 1, 1) { Kind = DataKind.None };
            default:
                return new DataNode(From, 1, 1) { Kind = DataKind.Text, Text = json.GetRawText() };
        }
    }
}
