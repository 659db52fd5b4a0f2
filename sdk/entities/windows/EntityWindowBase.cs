namespace Vantor.SDK;

/// <summary>The base of windows that show one entity. The window stays bound to it after closing.</summary>
public abstract class EntityWindowBase : WindowBase
{
    /// <summary>Raised when a window has opened for an entity or turned to another one.</summary>
    public static event Action<EntityBase> OnOpenTarget;

    public EntityBase currentEntity { get; protected set; }

    public static T Open<T>(EntityBase entity) where T : EntityWindowBase
    {
        var window = GUIManager.Instance.GetWindow<T>();
        window.Open(entity);
        return window;
    }

    /// <summary>Binds the window to the entity, even when it then refuses to open.</summary>
    public virtual bool Open(EntityBase entity)
    {
        currentEntity = entity;
        return TryOpen(entity) && base.Open();
    }

    public override bool Open(object data) => data is EntityBase entity && Open(entity);

    public virtual bool Open(EntityBase entity, object data)
    {
        currentEntity = entity;
        return Open(data);
    }

    /// <summary>Whether the window can show this entity.</summary>
    public virtual bool TryOpen(EntityBase entity) => true;

    public override void OnOpen()
    {
        OnOpenTarget?.Invoke(currentEntity);
        base.OnOpen();
    }

    public void SetCurrentEntity(EntityBase entity, bool silent = false)
    {
        currentEntity = entity;
        if (!silent)
            OnOpenTarget?.Invoke(entity);
    }
}
