namespace Vantor.SDK;

/// <summary>A type of entity: the entity that all of the type are cloned from, its component data and its view.</summary>
[AssetHome("entities/types")]
[DefaultAsset("icon", "map")]
[DefaultAsset("prefab", "things")]
public class EntityData : DatabaseEntry<EntityDatabase, EntityData, EntityDatabase.CategorySettings>, ISizeDefine, ILeveled
{
    const int NoLevel = 100;

    [Description("the picture in windows; left out, the icon")]
    public Sprite IconGUI;

    public string Title = "";

    [Description("the template of its view")]
    public SceneObject prefab;

    [Description("the class of its entities, where it is not that of the category")]
    public TypeSerialized IndividualBehaviour = new();

    [Description("the entity that all of this type are cloned from; its tag names the class")]
    public EntityBase SerializedBahaviour;

    [Description("its component data by short name; kinds that are left out get their defaults")]
    public List<ComponentData> dataList = [];

    int? level;

    /// <summary>Computes <see cref="Size"/>.</summary>
    public static event Func<EntityData, Vector3> OnSizeRequest;

    public virtual Vector3 Size => OnSizeRequest?.Invoke(this) ?? Vector3.Zero;

    /// <summary>The lowest level of its entity and its component data; 100 when none of them has a level.</summary>
    public virtual int Level
    {
        get
        {
            if (level == null)
                CalculateLevel();
            return level.Value;
        }
    }

    /// <summary>The class of its entities.</summary>
    public Type GetBehaviour() =>
        IndividualBehaviour?.Type ?? Settings.CustomBehaviour?.Type ?? Owner.DefaultSettings.CustomBehaviour?.Type ?? typeof(EntityBase);

    public ComponentData GetData(ComponentController owner)
    {
        foreach (var template in dataList)
            if (template != null && template.Owner == owner)
                return template;
        return null;
    }

    /// <summary>The type's template of that class, or null.</summary>
    public T GetData<T>() where T : class => dataList.FirstOfType<T>();

    public T GetSettings<T>() where T : class => Settings.ComponentSettings.FirstOfType<T>();

    public override void Init()
    {
        base.Init();
        if (IconGUI == null)
            IconGUI = Icon;
        ValidateBehaviour();
        ValidateComponents();
        foreach (var component in SerializedBahaviour.Components)
            component.InitializeOwner(SerializedBahaviour, this);
    }

    public void CalculateLevel()
    {
        int lowest = NoLevel, last = NoLevel;
        foreach (var part in (object[])[SerializedBahaviour, .. dataList])
        {
            if (part is not ILeveled leveled)
                continue;
            if (leveled.Level >= 0)
                lowest = Math.Min(lowest, leveled.Level);
            last = Math.Min(lowest, leveled.Level);
        }
        level = last < 0 && lowest == NoLevel ? last : lowest;
    }

    /// <summary>Leaves exactly one template for each component kind of the database, in the order of the kinds.</summary>
    public bool ValidateComponents()
    {
        var written = dataList;
        dataList = [];
        foreach (var controller in Owner.Components.GetComponents())
        {
            var template = written.Find(controller.GetDataType().IsInstanceOfType);
            if (template == null)
                template = controller.MakeData(this);
            else
                controller.Adopt(template, this);
            dataList.Add(template);
        }
        foreach (var template in written)
            if (template != null && !dataList.Contains(template))
                EngineLog.Error($"The {template.GetType().Name} of {ObjectName} is ignored: it stands twice, or the database lacks its controller.", this);
        ValidateDataList();
        return true;
    }

    /// <summary>Binds the templates to this type and to the settings of its category.</summary>
    public void ValidateDataList()
    {
        foreach (var template in dataList)
        {
            template.Data = this;
            template.Entity = SerializedBahaviour;
            template.Settings = Owner.RequestSettings(Settings, template.Owner);
        }
    }

    // Another file may refer to this type before anything has asked for the database. Shared bases have no id and belong to none.
    protected override void WhenEnabled()
    {
        if (Owner == null && ID != 0)
            DataManager.Get<EntityDatabase>();
    }

    /// <summary>The class may be named by the category or by the tag of the template. This makes both agree.</summary>
    void ValidateBehaviour()
    {
        var wanted = GetBehaviour();
        var written = SerializedBahaviour;
        if (written == null || wanted.IsSubclassOf(written.GetType()))
        {
            SerializedBahaviour = (EntityBase)AssetStore.Create(wanted);
            if (written != null)
            {
                var pass = CopyPass.Begin();
                pass.CopyFields(written, SerializedBahaviour);
                pass.End();
            }
        }
        else if (written.GetType() != wanted)
            IndividualBehaviour = new TypeSerialized(written.GetType());
        SerializedBahaviour.BecomeTemplateOf(this);
    }
}
