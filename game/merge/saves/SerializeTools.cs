namespace Vantor.Game;

/// <summary>Writes and reads pieces. A piece is saved as the id of its entry and its own data.</summary>
public static class SerializeTools
{
    public static JsonObject SerializeIElement(IElement element) =>
        element == null ? null : new JsonObject { ["data"] = element.Serialize(), ["id"] = element.Data.ID };

    /// <summary>Returns null when no entry has the saved id.</summary>
    public static IElement DeserializeIElement(JsonObject data)
    {
        var id = data.Get("id", -1);
        var entry = id < 0 ? null : ElementDatabase.Get(id);
        if (entry == null)
            return null;
        var element = entry.GetElementCopy();
        element.Deserialize(data.Get<JsonObject>("data"));
        return element;
    }

    /// <summary>Saves an object with the name of its class. Returns null for engine objects.</summary>
    public static JsonObject SerializeTypeObject(ISerializable<JsonObject> serializable) =>
        serializable is null or EngineObject ? null : new JsonObject { ["data"] = serializable.Serialize(), ["t"] = serializable.GetType().FullName };

    /// <summary>Returns the default unless the saved name is that of one of the game's own classes that fits.</summary>
    public static T DeserializeTypeObject<T>(JsonObject jsonObject) where T : ISerializable<JsonObject>
    {
        var name = jsonObject.Get("t", "");
        var type = string.IsNullOrWhiteSpace(name) ? null : StoredClasses.Find(name, typeof(T), out _);
        if (type is not { IsAbstract: false } || !typeof(T).IsAssignableFrom(type) || typeof(EngineObject).IsAssignableFrom(type) || type.GetConstructor([]) == null)
            return default;
        var result = (T)Activator.CreateInstance(type);
        result.Deserialize(jsonObject.Get<JsonObject>("data"));
        return result;
    }

    /// <summary>Logs the record and returns null when it cannot be read. The caller keeps such a record.</summary>
    internal static IElement TryRead(JsonObject envelope)
    {
        var reason = "Its kind is unknown.";
        try
        {
            if (DeserializeIElement(envelope) is { } element)
                return element;
        }
        catch (Exception e)
        {
            reason = e.Message;
        }
        EngineLog.Warning($"A saved merge piece cannot be read and stays in the profile: {envelope?.ToJson()} {reason}");
        return null;
    }

    internal static JsonArray WriteList(IEnumerable<IElement> elements, JsonArray unread) => [.. elements.Select(SerializeIElement), .. unread];

    /// <param name="unread">Is filled with the records that cannot be read.</param>
    internal static List<IElement> ReadList(JsonArray records, JsonArray unread)
    {
        var elements = new List<IElement>();
        unread.Clear();
        foreach (var record in records ?? [])
            if (TryRead(record as JsonObject) is { } element)
                elements.Add(element);
            else
                unread.Add(record);
        return elements;
    }
}
