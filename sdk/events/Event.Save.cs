namespace Vantor.SDK;

/// <summary>The saved form of an event: its variables, the state of its pages' conditions and that of components inside it.</summary>
public partial class Event : ISerializable<JsonObject>
{
    const string VariablesKey = "bb";

    List<ISerializedInEvent> serializedComponents;
    string defaultState;

    /// <summary>Returns null when there is nothing to save.</summary>
    public JsonObject Serialize()
    {
        var json = new JsonObject();
        if (serializeBlackboard && SavedText(this) is { } text)
            json[VariablesKey] = text;
        foreach (var page in pages)
            if (page.Serialize() is { } saved)
                json[page.GUID] = saved;
        foreach (var component in GatherSerializedComponents())
            if (component.Serialize() is { } saved && !json.TryAdd(component.Key, saved))
                EngineLog.Error($"Data with key {component.Key} already exists! Can't add it to the event {ObjectName}[{GUID}]", this);
        return json.Count > 0 ? json : null;
    }

    /// <summary>What the object lacks goes back to its default. A running graph is stopped.</summary>
    public void Deserialize(JsonObject json)
    {
        if (serializeBlackboard)
        {
            // The defaults come first, so that a variable which the save lacks does not keep its value from another profile.
            DeserializeVariables(defaultState ??= SerializeVariables(), false);
            DeserializeVariables(json.Get(VariablesKey, ""), false);
        }
        foreach (var component in GatherSerializedComponents())
            component.Deserialize(json.Get<JsonObject>(component.Key));
        foreach (var page in pages)
            page.Deserialize(json.Get<JsonObject>(page.GUID));
        foreach (var (key, _) in json ?? [])
            if (key != VariablesKey && !pages.Exists(page => page.GUID == key) && !serializedComponents.Exists(component => component.Key == key))
                EngineLog.Warning($"The saved page or component '{key}' of the event {ObjectName}[{GUID}] no longer exists and is skipped.", this);
        if (isInitialized)
            ValidateActivePage(true);
    }

    /// <summary>Returns the text of a blackboard, or null when it holds no variables.</summary>
    internal static string SavedText(Blackboard board) => board.SerializeVariables() is { Length: > 3 } text ? text : null;

    List<ISerializedInEvent> GatherSerializedComponents() => serializedComponents ??= SceneObject.GetAllBelow<ISerializedInEvent>(true);
}
