namespace Vantor.SDK;

/// <summary>
/// What one entity holds of a component kind. Its type has a template of it, and each entity gets a copy of the template's stored fields.
/// </summary>
public abstract class ComponentData : DataAsset, ISerializable<JsonObject>
{
    ComponentSettings settings;

    public ComponentController Owner { get; internal set; }

    /// <summary>The type of the entity.</summary>
    public EntityData Data { get; internal set; }

    /// <summary>For a template, the entity that all of the type are cloned from.</summary>
    public EntityBase Entity { get; internal set; }

    /// <summary>Null while the entity has no view.</summary>
    public EntityView View { get; private set; }

    /// <summary>The settings of the type's category. Setting null throws.</summary>
    public virtual ComponentSettings Settings
    {
        get => settings;
        set
        {
            if (settings == value)
                return;
            settings = value;
            if (value == null)
                throw new InvalidOperationException($"Attempting to assign null settings for {Entity}");
            OnSettingsChanged();
        }
    }

    /// <summary>False lets all entities of a type share its template.</summary>
    public virtual bool InstantiateForEntities => true;

    /// <summary>True for an entity's own copy, false for a template.</summary>
    public bool IsInstancedData => Entity != null && Data != null && Entity != Data.SerializedBahaviour;

    public string NameShort => Owner.NameShort;

    /// <summary>Returns null when there is nothing to save.</summary>
    public virtual JsonObject Serialize() => null;
    public virtual void Deserialize(JsonObject _data) { }

    public virtual void OnSettingsChanged() { }
    public virtual void OnCreate() { }

    /// <summary>Runs when an entity gets its copy, before the entity has an id of the store, a saved state or a view.</summary>
    public virtual void OnInit() { }
    public virtual void OnDestroy() { }

    public virtual void UpdateFrame() { }

    /// <param name="seconds">The controller's whole timer. After a long frame several passes overlap, so do not add these up.</param>
    public virtual void UpdateSecond(float seconds) { }

    /// <summary>Runs before the entity takes the state.</summary>
    public virtual void OnStateChanged(EntityState state) { }

    public virtual void OnViewEnable(EntityView view)
    {
        View = view;
        ApplyComponents();
    }

    public virtual void OnViewDisable() => View = null;

    public void Init(EntityBase entity)
    {
        Entity = entity;
        Owner.Subscribe(this);
        OnInit();
    }

    public void Create(EntityData entry, ComponentController owner)
    {
        Owner = owner;
        Data = entry;
        OnCreate();
    }

    public void Destroy()
    {
        OnDestroy();
        if (!ReferenceEquals(Entity, null) && Owner != null)
            Owner.Unsubscribe(this);
        Destroy(this);
    }

    /// <summary>Adds the scene components that the kind requires to the view, unless it has them.</summary>
    public void ApplyComponents()
    {
        var excluded = View.GotChildNode ? View.ChildNode : null;
        foreach (var type in Owner.GetRequiredComponents())
            if (!Contains(View.Transform, type, excluded))
                View.SceneObject.Add(type);
    }

    /// <summary>The first component of that class in the view, or null.</summary>
    public T GetComponent<T>() where T : class => View == null ? null : View.SceneObject.GetBelow<T>(true);

    internal ComponentData Copy()
    {
        var copy = Clone(this);
        copy.Owner = Owner;
        copy.Data = Data;
        copy.settings = settings;
        return copy;
    }

    static bool Contains(Transform node, Type type, Transform excluded)
    {
        if (node == excluded)
            return false;
        if (node.SceneObject.Get(type) != null)
            return true;
        for (var i = node.ChildCount - 1; i >= 0; i--)
            if (Contains(node.Child(i), type, excluded))
                return true;
        return false;
    }
}

/// <summary>The base of concrete data classes.</summary>
public abstract class ComponentData<TController, TSettings> : ComponentData where TController : ComponentController where TSettings : ComponentSettings
{
    public new TController Owner => (TController)base.Owner;

    public new TSettings Settings
    {
        get => (TSettings)base.Settings;
        set => base.Settings = value;
    }
}
