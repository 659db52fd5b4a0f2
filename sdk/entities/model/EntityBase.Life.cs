namespace Vantor.SDK;

// Creation and destruction.
public partial class EntityBase
{
    bool isDestroyed;

    /// <summary>Raised when an entity is in its store and initialised. A loaded one has not read its save yet.</summary>
    public static event Action<EntityBase> OnEntityCreate;

    /// <summary>Raised by <see cref="Init"/>.</summary>
    public static event Action<EntityBase> OnInit;

    /// <summary>The flag is true when the whole store is being cleared.</summary>
    public static event Action<EntityBase, bool> OnEntityDestroy;

    /// <inheritdoc cref="OnEntityDestroy"/>
    public event Action<bool> OnThisEntityDestroy;

    /// <summary>True from the first step of its destruction.</summary>
    public bool IsDestroyed => isDestroyed || this == null;

    /// <summary>Builds an entity without registering it anywhere. Returns null without a type.</summary>
    public static EntityBase CreateBase(EntityData data, Vector3 position, PlayerEntities controller, ushort? id = null)
    {
        if (data == null)
            return null;
        var entity = Clone(data.SerializedBahaviour);
        entity.EntityDataActual = data;
        entity.ID = id ?? 0;
        entity.viewObjectPosition = controller.Transform.VectorToLocal(position);
        entity.Controller = controller;
        entity.componentData = new List<ComponentData>(data.dataList.Count);
        foreach (var template in data.dataList)
            entity.componentData.Add(template.InstantiateForEntities ? template.Owner.MakeData(template, entity) : template);

        if (entity.IsDefault && PlayerEntities.GetDefaults(entity.ID) is { } record)
        {
            if (!string.IsNullOrEmpty(record.SerializedInfo))
                entity.EditorDeserialize(record.SerializedInfo);
            entity.ViewObjectRotation = record.Rotation;
            entity.Seed = record.Seed;
        }
        return entity;
    }

    /// <summary>Creates an entity in a store, by default the active player's. It starts and gets its view in a later frame.</summary>
    public static EntityBase Create(EntityData data, Vector3 position, ushort? id = null, PlayerEntities controller = null)
    {
        if (controller == null)
            controller = PlayerEntities.Active;
        var entity = CreateBase(data, position, controller, id);
        if (entity == null)
            return null;
        controller.AddEntity(entity);
        controller.RegisterStart(entity);
        controller.RegisterShow(entity);
        entity.Init();
        OnEntityCreate?.Invoke(entity);
        return entity;
    }

    public static EntityBase Create(EntityData data, Vector3 position, bool isComplete, ushort? id = null, PlayerEntities controller = null)
    {
        isCompleteDefault = isComplete;
        try
        {
            return Create(data, position, id, controller);
        }
        finally
        {
            isCompleteDefault = true;
        }
    }

    /// <summary>Creates an entity that the store does not know: it has no id, is not started, not shown and not saved.</summary>
    public static EntityBase CreateUnregistered(EntityData data, PlayerEntities controller = null)
    {
        var entity = CreateBase(data, Vector3.Zero, controller != null ? controller : PlayerEntities.Active);
        if (entity != null)
            entity.Init();
        return entity;
    }

    /// <summary>Restores a saved entity. Returns null when it does not exist yet and its type is unknown.</summary>
    public static EntityBase Create(JsonObject data, PlayerEntities controller)
    {
        var id = data.Get<ushort>("eId");
        var entity = controller.GetEntityByID(id);
        var position = entity != null ? entity.ViewObjectPosition : Vector3.Zero;
        position.X = data.Get("x", position.X);
        position.Z = data.Get("z", position.Z);
        if (entity != null)
            entity.ViewObjectPosition = position;
        else
            entity = Create(EntityDatabase.Get(data.Get("sId", -1)), position, id, controller);
        if (entity == null)
            return null;
        entity.JSONData = data;
        entity.FullDeserialize(data);
        return entity;
    }

    /// <summary>Runs at creation, before a saved state is read. Derived classes call the base first.</summary>
    public virtual void Init() => OnInit?.Invoke(this);

    /// <summary>Runs once, in a later frame, when the whole profile is loaded.</summary>
    public virtual void Start() { }

    /// <summary>Runs when the player has built it.</summary>
    public virtual void OnBuild() { }

    /// <summary>The first step of its destruction.</summary>
    public virtual void Deinit() { }

    /// <param name="isClearing">The whole store is being cleared, so the removal is not recorded.</param>
    /// <param name="removeViewObject">When false, the view stays in the scene and belongs to the caller.</param>
    public virtual void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        if (IsDestroyed)
            return;
        isDestroyed = true;
        Deinit();
        Controller.RemoveEntity(this, isClearing);
        OnThisEntityDestroy?.Invoke(isClearing);
        OnEntityDestroy?.Invoke(this, isClearing);
        if (removeViewObject)
            ViewObjectDestroy();
        else if (ViewObject != null)
        {
            foreach (var data in GetData())
                data.OnViewDisable();
            ViewObject.Entity = null;
        }
        foreach (var data in GetData())
            if (data.InstantiateForEntities)
                data.Destroy();
        Destroy(this);
    }
}
