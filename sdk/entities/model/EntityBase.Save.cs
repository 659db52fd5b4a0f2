namespace Vantor.SDK;

// Saving and loading.
public partial class EntityBase
{
    const string CompleteKey = "IsComp";

    /// <summary>Raised when an entity has written its <see cref="JSONData"/>; handlers may add keys.</summary>
    public static event Action<EntityBase> OnSerialize = static entity => entity.JSONData[CompleteKey] = entity._isComplete;

    /// <summary>Raised when an entity has read its own keys.</summary>
    public static event Action<EntityBase, JsonObject> OnDeserialize = static (entity, data) => entity._isComplete = data.Get(CompleteKey, true);

    /// <summary>The record that it last wrote or read; null before that.</summary>
    public JsonObject JSONData { get; set; }

    /// <summary>Saved custom components whose classes are unknown. They are written back as they were.</summary>
    internal JsonObject UnknownComponents { get; set; }

    /// <summary>Runs for all entities of a store before any of them is saved.</summary>
    public virtual void BeforeSerialize() { }

    /// <summary>Derived classes add their keys to the object that the base returns.</summary>
    public virtual JsonObject Serialize()
    {
        var record = new JsonObject { ["eId"] = ID };
        // Only the scene knows the type of a default entity, unless one of another type has taken over its id.
        if (!IsDefault || PlayerEntities.GetDefaults(ID) is not { } designed || designed.Entity != EntityDataActual)
            record["sId"] = EntityDataActual.ID;
        if (m_currentEntityState != EntityState.NONE)
            record["st"] = (int)m_currentEntityState;
        JsonObject saved = null;
        foreach (var data in GetData())
            if (data.Serialize() is { } state)
                (saved ??= [])[data.NameShort] = state;
        if (saved != null)
            record["cm"] = saved;
        return JSONData = record;
    }

    public JsonObject FullSerialize()
    {
        var record = Serialize();
        if (record != null)
            OnSerialize?.Invoke(this);
        return record;
    }

    public virtual void Deserialize(JsonObject _data)
    {
        if (_data.Get<JsonObject>("cm") is { } saved)
            foreach (var (key, state) in saved)
                foreach (var data in GetData())
                    if (data.NameShort == key)
                    {
                        data.Deserialize((JsonObject)state);
                        break;
                    }
        StateChange((EntityState)_data.Get<byte>("st"));
    }

    public void FullDeserialize(JsonObject _data)
    {
        Deserialize(_data);
        OnDeserialize?.Invoke(this, _data);
    }

    /// <summary>Runs when all entities of a load exist, so links between them can be restored. It may run twice in one load.</summary>
    public virtual void AfterDeserialize(JsonObject _data) { }

    /// <summary>Overwrites the stored fields that the JSON text names.</summary>
    public void EditorDeserialize(string json)
    {
        StoredFields.FromJson(json, this);
        componentMap = null;
    }
}
