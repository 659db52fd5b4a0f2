namespace Vantor.SDK;

/// <summary>The component kinds of an entity database, in the order in which every entity holds their data.</summary>
public class ComponentsManager : DataAsset
{
    [Stored, Description("one controller for each kind")]
    List<ComponentController> controllers = [];

    List<ComponentController> listCache;

    public event Action<ComponentsManager> OnComponentsChanged;

    internal Database Owner { get; set; }

    public static ComponentsManager Create(Database database)
    {
        var manager = AssetStore.Create<ComponentsManager>();
        manager.ObjectName = "!ComponentManager";
        manager.Owner = database;
        return manager;
    }

    public void Init()
    {
        foreach (var controller in GetComponents())
            controller.Init();
    }

    public void DeInit()
    {
        foreach (var controller in GetComponents())
            if (controller != null)
                controller.DeInit();
    }

    /// <summary>The controllers, without missing and repeated ones.</summary>
    public List<ComponentController> GetComponents()
    {
        if (listCache != null)
            return listCache;
        listCache = [];
        foreach (var controller in controllers)
            if (controller != null && !listCache.Contains(controller))
            {
                controller.Owner = Owner;
                listCache.Add(controller);
            }
        return listCache;
    }

    /// <summary>The controller of exactly that class, or null.</summary>
    public ComponentController GetComponent(Type type) => GetComponents().Find(controller => controller.GetType() == type);

    public T GetComponent<T>() where T : ComponentController => (T)GetComponent(typeof(T));

    /// <summary>The controller of that class; a new one is added when there is none.</summary>
    public ComponentController RequestComponent(Type type)
    {
        var controller = GetComponent(type);
        if (controller != null)
            return controller;
        controller = (ComponentController)AssetStore.Create(type);
        controller.ObjectName = "!" + controller.NameShort;
        controller.Owner = Owner;
        controller.OnCreate();
        controllers.Add(controller);
        ValidateComponents();
        return controller;
    }

    public void ValidateComponents()
    {
        listCache = null;
        OnComponentsChanged?.Invoke(this);
    }
}
