using System.Reflection;

namespace Vantor.SDK;

/// <summary>
/// A kind of component, such as the job queue or the map object. It makes the data of each entity and updates it. A
/// <see cref="NeedsAttribute"/> on the class names scene components that every view must have.
/// </summary>
public abstract class ComponentController : DataAsset
{
    /// <summary>The data of all live entities.</summary>
    public readonly List<ComponentData> Objects = [];

    readonly List<ComponentData> listUpdateSecond = [], listUpdateFrame = [];
    Action<ComponentData> subscriptor, unsubscriptor;
    List<Type> requiredComponents;
    float timer;

    static ComponentController() => EntityDatabase.OnRegisteredChanged += ValidateRegistered;

    public static List<ComponentController> registered { get; } = [];
    public static List<ComponentController> registeredUpdateable { get; } = [];

    /// <summary>The key of the kind's data in an entity's save.</summary>
    public abstract string NameShort { get; }
    public abstract string NameFull { get; }

    public Database Owner { get; internal set; }

    /// <summary>The settings of all categories.</summary>
    public List<ComponentSettings> ExistingSettings { get; } = [];

    /// <summary>The templates of all types.</summary>
    public List<ComponentData> ExistingData { get; } = [];

    public bool RequireUpdateEvents => UpdateRequest != null;

    ComponentUpdate UpdateRequest => GetType().GetCustomAttribute<ComponentUpdate>(true);

    public static void UpdateAll()
    {
        for (var i = registeredUpdateable.Count - 1; i >= 0; i--)
            registeredUpdateable[i].Update();
    }

    /// <summary>Runs the per-second pass of all kinds now.</summary>
    public static void ForceUpdateAll()
    {
        for (var i = registeredUpdateable.Count - 1; i >= 0; i--)
            registeredUpdateable[i].ForceUpdate();
    }

    public abstract Type GetSettingsType();
    public abstract Type GetDataType();

    public virtual void OnCreate() { }

    /// <summary>Runs when the database is registered.</summary>
    public virtual void OnInit() { }
    public virtual void OnDeInit() { }

    /// <summary>Runs every frame, after the data was updated.</summary>
    public virtual void OnUpdate() { }

    public void Init()
    {
        RegisterController();
        SubscriptionInit();
        OnInit();
    }

    public void DeInit()
    {
        registered.Remove(this);
        registeredUpdateable.Remove(this);
        subscriptor = unsubscriptor = null;
        OnDeInit();
    }

    public void RegisterController()
    {
        registered.Add(this);
        if (RequireUpdateEvents)
            registeredUpdateable.Add(this);
    }

    public void SubscriptionInit()
    {
        KeepIn(Objects);
        var events = UpdateRequest?.events ?? UpdateEvent.Noone;
        if (events.HasFlag(UpdateEvent.PerFrame))
            KeepIn(listUpdateFrame);
        if (events.HasFlag(UpdateEvent.PerSecond))
            KeepIn(listUpdateSecond);
    }

    public void Subscribe(ComponentData data) => subscriptor?.Invoke(data);
    public void Unsubscribe(ComponentData data) => unsubscriptor?.Invoke(data);

    /// <summary>Runs one frame. There is at most one per-second pass in it; the time that is left over goes to the next frames.</summary>
    public void Update()
    {
        UpdateEach(listUpdateFrame, static (data, _) => data.UpdateFrame());
        timer += FrameTime.Delta;
        if (timer >= 1)
        {
            UpdateEach(listUpdateSecond, static (data, seconds) => data.UpdateSecond(seconds));
            timer -= 1;
        }
        OnUpdate();
    }

    public void ForceUpdate()
    {
        timer = 1;
        Update();
    }

    /// <summary>Makes an entity's own copy of a template.</summary>
    public ComponentData MakeData(ComponentData template, EntityBase entity)
    {
        try
        {
            var data = template.Copy();
            data.Init(entity);
            return data;
        }
        catch
        {
            EngineLog.Error($"Ошибка создания данных для {entity}", entity);
            throw;
        }
    }

    /// <summary>Makes a template with default values, for a type that has none written.</summary>
    public ComponentData MakeData(EntityData entry)
    {
        var template = (ComponentData)AssetStore.Create(GetDataType());
        Adopt(template, entry);
        template.OnCreate();
        return template;
    }

    public ComponentSettings MakeSettings(string subname)
    {
        var settings = (ComponentSettings)AssetStore.Create(GetSettingsType());
        settings.ObjectName = GetSettingsName(subname);
        Adopt(settings);
        return settings;
    }

    public string GetDataName(EntityData entry) => $"{entry.ObjectName}_{NameShort}_Data";
    public string GetSettingsName(string subname) => $"!{NameShort}_Settings_{subname}";

    public List<Type> GetRequiredComponents()
    {
        if (requiredComponents != null)
            return requiredComponents;
        requiredComponents = [];
        foreach (var needs in GetType().GetCustomAttributes<NeedsAttribute>(true))
            requiredComponents.AddRange(needs.Types);
        return requiredComponents;
    }

    internal void Adopt(ComponentData template, EntityData entry)
    {
        template.ObjectName = GetDataName(entry);
        template.Owner = this;
        template.Data = entry;
        ExistingData.Add(template);
    }

    internal void Adopt(ComponentSettings settings)
    {
        settings.Init(this);
        ExistingSettings.Add(settings);
    }

    protected override void WhenDestroyed() => ExistingSettings.Clear();

    static void ValidateRegistered()
    {
        registered.RemoveAll(IsOrphan);
        registeredUpdateable.RemoveAll(IsOrphan);

        static bool IsOrphan(ComponentController controller) =>
            controller == null || controller.Owner == null || controller.Owner.EnumerateDatabasesOfType().Find(one => one == controller.Owner) == null;
    }

    void KeepIn(List<ComponentData> list)
    {
        subscriptor += list.Add;
        unsubscriptor += data => list.Remove(data);
    }

    // The walk goes backwards, so that data may destroy its entity. One that fails must not stop the others for good.
    void UpdateEach(List<ComponentData> list, Action<ComponentData, float> update)
    {
        for (var i = list.Count - 1; i >= 0; i = Math.Min(i, list.Count) - 1)
        {
            var data = list[i];
            try
            {
                update(data, timer);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, data);
            }
        }
    }
}

/// <summary>The base of concrete controllers.</summary>
public abstract class ComponentController<TSettings, TData> : ComponentController where TSettings : ComponentSettings where TData : ComponentData
{
    public override Type GetSettingsType() => typeof(TSettings);
    public override Type GetDataType() => typeof(TData);
}
