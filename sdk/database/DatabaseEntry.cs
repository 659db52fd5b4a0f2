namespace Vantor.SDK;

/// <summary>One record of a <see cref="Database"/>. Concrete ones derive from <see cref="DatabaseEntry{TDatabase,TEntry,TSettings}"/>.</summary>
public abstract partial class DatabaseEntry : DataAsset, ILabeledIcon, ITemplateLoaded
{
    [Stored, Description("its number in saved games, which never changes; ./play writes it")]
    int id = NoID;

    /// <summary>The id of an entry whose text gives none yet.</summary>
    internal const int NoID = int.MinValue;

    [Stored("category"), Description("the category or entry of the same database below which it is filed")]
    string categoryPath = "";

    [Description("the id of the entry that this one belongs to")]
    public int ParentID = -1;

    [Stored, Description("the picture that stands for it")]
    Sprite icon;

    Database.Settings settings;

    public Database Owner { get; internal set; }

    /// <summary>Unique among all databases of one class.</summary>
    public virtual int ID
    {
        get => id;
        set => id = Owner.ApplyPackageID(value);
    }

    internal void SetLocalID(int value) => id = value;

    /// <summary>The id without the bits of the package.</summary>
    public int LocalID => id & ~Database.ExternalPackageMask;

    public DatabaseEntry Parent
    {
        get => Owner[ParentID];
        set => ParentID = value == null ? -1 : value.id;
    }

    /// <summary>The settings of its category.</summary>
    public Database.Settings Settings
    {
        get => settings ??= FindSettings();
        set => settings = value ?? FindSettings();
    }

    /// <summary>The hash of its category's name.</summary>
    public int Category => Settings.Category;

    public virtual Sprite Icon
    {
        get => icon;
        set => icon = value;
    }

    /// <summary>The text whose key is the entry's name.</summary>
    public virtual string Label => ObjectName.Localize();

    internal string CategoryPath => categoryPath;

    /// <summary>Whether the entry has its own file and was used before its database was loaded.</summary>
    internal bool WasLoadedAlone { get; private set; }

    /// <summary>Computes derived values from the fields. It is called before the database registers.</summary>
    public virtual void Init() { }

    public override string ToString() => ObjectName;

    Database.Settings FindSettings() => Owner.GetSettings(this) ?? Owner.DefaultSettings;

    void ITemplateLoaded.TemplateLoaded()
    {
        if (Owner == null)
        {
            WasLoadedAlone = true;
            return;
        }
        try
        {
            Owner.Add(this);
        }
        catch (FormatException)
        {
            // References to the destroyed entry resolve to null.
            DestroyNow(this);
            throw;
        }
    }
}
