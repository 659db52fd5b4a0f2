namespace Vantor.SDK;

/// <summary>
/// A feature of one entity. Designers put default ones on the template of a type, and code adds others while the game runs. The stored
/// fields are its data, which is saved only when it is not a default one. What <see cref="SerializeState"/> returns is always saved.
/// </summary>
[RuntimeTypeCache]
public abstract class CustomComponent
{
    public bool IsInitialized { get; private set; }

    /// <summary>Whether the template of the entity's type has a component of this class.</summary>
    public bool IsDefaultComponent { get; private set; }

    public EntityBase Owner { get; private set; }
    public EntityData Data { get; private set; }

    public void InitializeOwner(EntityBase owner, EntityData data = null)
    {
        Owner = owner;
        Data = data != null || owner == null ? data : owner.EntityData;
    }

    public virtual void Init(EntityBase owner)
    {
        if (IsInitialized)
        {
            EngineLog.Error($"Multiple Component initializations: {this}");
            return;
        }
        Owner = owner;
        IsDefaultComponent = owner.EntityData.SerializedBahaviour.HasCustomComponent(GetType());
        IsInitialized = true;
    }

    /// <summary>Runs when the component is removed or its entity destroyed.</summary>
    public virtual void DeInit()
    {
        if (!IsInitialized)
            EngineLog.Error($"Multiple Component deinitializations: {this}");
        IsInitialized = false;
    }

    /// <summary>Runs when the component is removed from an entity that lives on.</summary>
    public virtual void OnRemove() => Delay.RemoveQueue(this);

    /// <summary>Returns a JSON text or a <see cref="JsonObject"/>.</summary>
    public virtual object SerializeData() => StoredFields.ToJson(this);

    /// <summary>Takes a JSON text, a <see cref="JsonObject"/> or null.</summary>
    public virtual void DeserializeData(object data)
    {
        var json = data is JsonObject document ? document.ToJson() : data as string;
        if (!string.IsNullOrEmpty(json))
            StoredFields.FromJson(json, this);
    }

    public virtual JsonObject SerializeState() => null;

    /// <param name="data">Null when no state was saved.</param>
    public virtual void DeserializeState(JsonObject data) { }

    /// <summary>The older form of its save. When this has any key, the data and the state are not written.</summary>
    public virtual JsonObject Serialize() => [];
}

/// <summary>A custom component that names its own class.</summary>
public abstract class CustomComponent<T> : CustomComponent;
