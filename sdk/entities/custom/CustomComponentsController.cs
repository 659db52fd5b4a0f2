/*
 * Keeps the components of an entity in two places that must change together: ComponentList, which
 * gives the order of walks, and ComponentMap, which holds one component per class and answers
 * exact lookups. AddComponent attaches and initializes in one call, while components that an
 * entity already holds are initialized by OnInit. Classes are looked up in two caches, by name for
 * saves and by type for creation, and UpdateKeyCache must fill them before a component can be
 * created. Destroying an entity deinitializes its components but leaves them attached.
 */
namespace Vantor.SDK;

/// <summary>Attaches, finds and removes the custom components of entities. An entity has at most one of each class.</summary>
public static partial class CustomComponentsController
{
    static readonly Dictionary<string, TypeInfo> typeCache = [];
    static readonly Dictionary<Type, TypeInfo> typeCacheDirect = [];

    /// <summary>
    /// Raised by AddComponent after Init, and by RemoveComponent once the component has left the
    /// list and the map. Components that OnInit starts or OnDestroy stops raise neither.
    /// </summary>
    public static event Action<EntityBase, CustomComponent> OnCustomComponentAdd, OnCustomComponentRemove;

    /// <summary>Returns false when the entity already has a component of that class.</summary>
    public static bool AddComponent(this EntityBase owner, CustomComponent component)
    {
        // TryAdd checks for the class and claims it in one step, so a refused component is neither
        // listed nor initialized.
        if (owner == null || !owner.ComponentMap.TryAdd(component.GetType(), component))
            return false;
        owner.ComponentList.Add(component);
        // Init sets Owner but not Data, so this must come first for overrides of Init that read
        // Data.
        component.InitializeOwner(owner);
        component.Init(owner);
        OnCustomComponentAdd?.Invoke(owner, component);
        return true;
    }

    public static bool RemoveComponent(this EntityBase owner, CustomComponent component)
    {
        if (owner == null || component == null)
            return false;
        // DeInit logs an error for a component that is not initialized. Both it and OnRemove run
        // while the component is still attached, so they can still look up the others.
        if (component.IsInitialized)
            component.DeInit();
        component.OnRemove();
        owner.ComponentList.Remove(component);
        owner.ComponentMap.Remove(component.GetType());
        OnCustomComponentRemove?.Invoke(owner, component);
        return true;
    }

    public static bool RemoveComponent(this EntityBase owner, Type type) => RemoveComponent(owner, GetCustomComponent(owner, type));

    public static bool RemoveComponent<T>(this EntityBase owner) => RemoveComponent(owner, typeof(T));

    /// <summary>A concrete class must match exactly. An interface, an abstract or a generic class finds the first instance of it.</summary>
    public static CustomComponent GetCustomComponent(this EntityBase owner, Type type)
    {
        if (owner == null || owner.ComponentList.Count == 0)
            return null;
        // The map is keyed by the exact class of each component, so an interface or base class
        // would miss there. A request for ILegacyCusomComponent, for example, walks the list, and
        // the earliest match wins. IsAbstract is also true for interfaces.
        if (!type.IsAbstract && !type.IsGenericType)
            return owner.ComponentMap.GetValueOrDefault(type);
        foreach (var component in owner.ComponentList)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    public static T GetCustomComponent<T>(this EntityBase owner) where T : class => GetCustomComponent(owner, typeof(T)) as T;

    /// <summary>The default component of a type.</summary>
    public static T GetCustomComponent<T>(this EntityData entry) where T : class => entry == null ? null : GetCustomComponent<T>(entry.SerializedBahaviour);

    public static bool HasCustomComponent(this EntityBase owner, Type type) => GetCustomComponent(owner, type) != null;

    public static bool HasCustomComponent<T>(this EntityBase owner) => HasCustomComponent(owner, typeof(T));

    /// <summary>The entity's component of that class; a new one is attached when there is none.</summary>
    public static CustomComponent RequestComponent(this EntityBase owner, Type type)
    {
        var component = GetCustomComponent(owner, type);
        if (component == null)
            AddComponent(owner, component = Create(type));
        return component;
    }

    public static T RequestComponent<T>(this EntityBase owner) where T : CustomComponent, new() => (T)RequestComponent(owner, typeof(T));

    /// <summary>
    /// Throws when the type is not in the cache, where TryCreate returns false for an unknown name.
    /// The new component has no owner until AddComponent runs.
    /// </summary>
    public static CustomComponent Create(Type type) => typeCacheDirect[type].Create();

    /// <param name="componentKey">The short or the full name of a class.</param>
    public static bool TryCreate(string componentKey, out CustomComponent component)
    {
        component = GetTypeInfo(componentKey, out var info) ? info.Create() : null;
        return component != null;
    }

    public static bool GetTypeInfo(string key, out TypeInfo info) => typeCache.TryGetValue(key, out info);
    public static bool GetTypeInfo(Type type, out TypeInfo info) => typeCacheDirect.TryGetValue(type, out info);

    public static string GetKey(CustomComponent component) => GetKey(component.GetType());
    /// <summary>
    /// This name is the key in saves. After a class is renamed, its earlier records no longer match
    /// and load as unknown.
    /// </summary>
    public static string GetKey(Type type) => type.Name;
    public static string GetLegacyKey(CustomComponent component) => GetLegacyKey(component.GetType());
    public static string GetLegacyKey(Type type) => type.FullName;

    public static void UpdateKeyCache()
    {
        typeCache.Clear();
        typeCacheDirect.Clear();
        foreach (var type in RuntimeTypeCache.GetDerivedTypes(typeof(CustomComponent)))
        {
            var info = new TypeInfo(type);
            // The short name replaces an existing entry, while the full name gives way to one. For
            // a class outside any namespace both names are equal, and TryAdd changes nothing.
            typeCache[GetKey(type)] = info;
            typeCache.TryAdd(GetLegacyKey(type), info);
            typeCacheDirect[type] = info;
        }
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void InitCreation()
    {
        EntityBase.OnInit += OnInit;
        EntityBase.OnEntityDestroy += OnDestroy;
    }

    // Components may add and remove others meanwhile, so both walks go over a copy.
    static void OnInit(EntityBase owner)
    {
        var components = owner.ComponentList.ToArray();
        // Each component gets its owner before the first Init runs, so an Init can use its
        // neighbours' Owner and Data.
        foreach (var component in components)
            component.InitializeOwner(owner);
        // An earlier Init may have removed a component from the entity, and AddComponent may
        // already have initialized one. Both are skipped, as a second Init only logs an error.
        foreach (var component in components)
            if (!component.IsInitialized && owner.ComponentList.Contains(component))
                component.Init(owner);
    }

    static void OnDestroy(EntityBase owner, bool isClearing)
    {
        // The test is made at each step because one DeInit may remove another component, which
        // deinitializes it. OnRemove is not called here.
        foreach (var component in owner.ComponentList.ToArray())
            if (component.IsInitialized)
                component.DeInit();
    }

    /// <summary>What is known about one class of custom components.</summary>
    public sealed class TypeInfo(Type type)
    {
        public readonly Type Type = type;
        /// <summary>
        /// Worked out once per class, so loading can test it before casting to the interface.
        /// </summary>
        public readonly bool LegacySupport = typeof(ILegacyCusomComponent).IsAssignableFrom(type);

        public CustomComponent Create() => (CustomComponent)RuntimeTypeCache.Create(Type);
    }
}
