namespace Vantor.SDK;

// The view: a copy of the type's template in the scene. Without one, the entity keeps its position and rotation itself.
public partial class EntityBase
{
    Vector3 viewObjectPosition, viewObjectRotation;
    EntityBase parent;
    ISizeDefine viewSizeDefineComponent;
    Action ObjectGetterVisibilityEvent;

    /// <summary>Asked before a view is created. The first handler that returns false prevents it.</summary>
    public static event Func<EntityBase, bool> OnVisibilityConfirm;

    /// <inheritdoc cref="OnVisibilityConfirm"/>
    public event Func<EntityBase, bool> OnThisVisibilityConfirm;

    /// <summary>Raised with true when a view was created, and with false before it is removed.</summary>
    public static event Action<EntityView, bool> OnEntityVisibility;

    /// <inheritdoc cref="OnEntityVisibility"/>
    public event Action<EntityView, bool> OnThisEntityVisibility;

    public event Action OnGameObjectChanged
    {
        add
        {
            if (ObjectGetterVisibilityEvent == null)
                OnThisEntityVisibility += ForwardVisibility;
            ObjectGetterVisibilityEvent += value;
        }
        remove
        {
            ObjectGetterVisibilityEvent -= value;
            if (ObjectGetterVisibilityEvent == null)
                OnThisEntityVisibility -= ForwardVisibility;
        }
    }

    /// <summary>Null while it has no view.</summary>
    public EntityView ViewObject { get; private set; }

    /// <summary>True while its view is being created.</summary>
    public bool IsInitializing { get; set; }

    public SceneObject ViewGameObject => ViewObject == null ? null : ViewObject.SceneObject;
    public Transform ViewObjectTransform => ViewObject == null ? null : ViewObject.Transform;
    public BubbleNode BubbleNode => ViewObject == null ? null : ViewObject.BubbleNode;

    /// <summary>The entity whose view holds this one's, or null.</summary>
    public EntityBase Parent
    {
        get => parent;
        set
        {
            parent = value;
            ViewObjectUpdateParent();
        }
    }

    /// <summary>Relative to the parent entity, or to the store.</summary>
    public Vector3 ViewObjectPosition
    {
        get => ViewObject == null ? viewObjectPosition : ViewObject.Place;
        set
        {
            viewObjectPosition = value;
            if (ViewObject != null)
                ViewObject.Place = value;
        }
    }

    /// <summary>Without a view it reads the local position, and setting it does nothing.</summary>
    public Vector3 ViewObjectWorldPosition
    {
        get => ViewObject == null ? viewObjectPosition : ViewObject.Transform.Position;
        set
        {
            if (ViewObject == null)
                return;
            ViewObject.Transform.Position = value;
            viewObjectPosition = ViewObject.Place;
        }
    }

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 ViewObjectRotation
    {
        get => ViewObject == null ? viewObjectRotation : ViewObject.Transform.LocalEuler;
        set
        {
            viewObjectRotation = value;
            if (ViewObject != null)
                ViewObject.Transform.LocalEuler = value;
        }
    }

    public Vector3 Position => ViewObjectWorldPosition;

    public Vector3 Size
    {
        get
        {
            if (ViewObject == null)
                return EntityData.Size;
            if (!IsAlive(viewSizeDefineComponent))
                viewSizeDefineComponent = GetViewComponent<ISizeDefine>();
            return viewSizeDefineComponent?.Size ?? Vector3.Zero;
        }
    }

    public SceneObject GetGameObject() => ViewGameObject;

    public T GetViewComponent<T>() where T : class => ViewObject == null ? null : ViewObject.SceneObject.Get<T>();
    public T GetViewComponentInChildren<T>() where T : class => ViewObject == null ? null : ViewObject.SceneObject.GetBelow<T>(true);
    public List<T> GetViewComponentsInChildren<T>() where T : class => ViewObject == null ? null : ViewObject.SceneObject.GetAllBelow<T>(true);

    /// <summary>Returns the view, which is created now when there is none. Null after a veto, or for a type without a template.</summary>
    public EntityView ViewObjectCreate() => ViewObjectCreate(EntityData);

    public EntityView ViewObjectCreate(Vector3 position)
    {
        ViewObjectPosition = position;
        return ViewObjectCreate();
    }

    public EntityView ViewObjectCreate(EntityData data) => ViewObject != null ? ViewObject : ViewObjectCreate(data, ViewObjectCreateBase(data));

    /// <summary>The first half of the creation: the object is made, switched on and placed.</summary>
    public EntityView ViewObjectCreateBase(EntityData data)
    {
        if (ViewObject != null)
            return ViewObject;
        if (!AllConfirm(OnVisibilityConfirm) || !AllConfirm(OnThisVisibilityConfirm))
            return null;
        if (data == null)
        {
            EngineLog.Error("EntityData is null! Cannot create object", this);
            return null;
        }
        IsInitializing = true;
        var made = ViewObjectInstantiate(data);
        if (made == null)
            return null;
        made.ObjectName = data.ObjectName;
        var view = made.GetComponentForced<EntityView>();
        view.Entity = this;
        ViewObject = view;
        viewSizeDefineComponent = null;
        for (var i = view.ViewInterfaces.Length - 1; i >= 0; i--)
            if (view.ViewInterfaces[i] is IEarlyEntityView early)
                early.InitEarly(this, data);
        made.SetActive(true);
        ViewObjectUpdateParent();
        IsInitializing = false;
        return view;
    }

    /// <summary>The second half of the creation: component data, view controllers and listeners get the view.</summary>
    public EntityView ViewObjectCreate(EntityData data, EntityView view)
    {
        IsInitializing = view != null;
        if (view == null)
            return null;
        foreach (var component in GetData())
            component.OnViewEnable(view);
        foreach (var controller in view.ViewInterfaces)
        {
            controller.Init(this, data);
            if (controller is IRandomized randomized)
                randomized.Randomize(Seed);
        }
        OnViewEnable();
        StateChange(m_currentEntityState);
        var isShown = ViewObject != null;
        if (isShown)
        {
            OnThisEntityVisibility?.Invoke(view, true);
            OnEntityVisibility?.Invoke(view, true);
        }
        IsInitializing = false;
        return isShown ? view : null;
    }

    /// <summary>Returns the object of a new view, still inactive, or null for none.</summary>
    public virtual SceneObject ViewObjectInstantiate(EntityData data) =>
        data.prefab == null ? null : data.prefab.Clone(null, position: viewObjectPosition, rotation: Maths.FromEuler(viewObjectRotation), active: false);

    public virtual void OnViewEnable() { }
    public virtual void OnViewDisable() { }

    /// <summary>Removes the view. The entity lives on and may get another.</summary>
    public void ViewObjectDestroy()
    {
        // A view that somebody else destroyed equals null, but its listeners have not been told yet.
        var view = ViewObject;
        if (ReferenceEquals(view, null))
            return;
        try
        {
            AnnounceRemoval(view);
            foreach (var controller in view.ViewInterfaces)
                controller.DeInit(this, EntityData);
            foreach (var component in GetData())
                component.OnViewDisable();
            OnViewDisable();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
        if (ViewObject != null)
            ViewObjectDestructor();
        ViewObject = null;
    }

    public virtual void ViewObjectDestructor() => Destroy(ViewGameObject);

    /// <summary>Puts the view under the parent's view, which is created if need be. Where that fails, it goes under the store.</summary>
    public void ViewObjectUpdateParent()
    {
        if (ViewObject == null)
            return;
        var hadView = parent == null || parent.ViewObject != null;
        var holder = parent == null ? null : parent.ViewObjectCreateBase(parent.EntityData);
        ViewObject.Transform.SetParent(holder != null ? holder.ChildNode : Controller.Transform, keepWorld: false);
        if (!hadView)
            parent.ViewObjectCreate(parent.EntityData, holder);
    }

    void AnnounceRemoval(EntityView view)
    {
        if (view != null)
        {
            viewObjectPosition = view.Place;
            viewObjectRotation = view.Transform.LocalEuler;
            OnThisEntityVisibility?.Invoke(view, false);
            OnEntityVisibility?.Invoke(view, false);
            return;
        }
        EngineLog.Warning($"View object for {this} was destroyed manually. May cause issues.", this);
        if (OnThisEntityVisibility.TryExecute(view, false) is { } ownFailures)
            EngineLog.Warning(ownFailures, this);
        if (OnEntityVisibility.TryExecute(view, false) is { } failures)
            EngineLog.Warning(failures, this);
    }

    bool AllConfirm(Func<EntityBase, bool> vetoes)
    {
        foreach (var confirms in Delegate.EnumerateInvocationList(vetoes))
            if (!confirms(this))
                return false;
        return true;
    }

    void ForwardVisibility(EntityView view, bool isVisible) => ObjectGetterVisibilityEvent?.Invoke();
}
