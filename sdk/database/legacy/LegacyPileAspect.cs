namespace Vantor.SDK;

/// <summary>
/// Presents a pile entry as a database entry. In designer data it is only the entry's key, `goods wheat`, which is resolved on
/// first use. It equals null when its entry or pile is gone.
/// </summary>
public abstract partial class LegacyPileAspect<TAspect, TFolderSettings> : PileAspect<TAspect>, IEquatable<TAspect>, ILabeledIcon, ILegacyPileAspect, IMadeFromText
    where TAspect : LegacyPileAspect<TAspect, TFolderSettings>, new()
    where TFolderSettings : PileAspect<TFolderSettings>, new()
{
    [Stored] string key = "";

    PileEntry entry;
    bool initializeAttempted;
    TFolderSettings settings;
    PileCategoryData category;
    LegacyIDData IdData;

    public string Key => key;
    public override PileEntry Entry => EnsureInitialized().entry;
    public Pile Owner => Entry?.Owner;
    public TFolderSettings Settings => settings ??= Pile.GetAspect<TFolderSettings>(Entry);
    public string name => Entry?.Name;
    public Sprite Icon => Entry?.GetIcon();
    public Sprite icon => Icon;

    /// <summary>The text whose key is the entry's name.</summary>
    public string Label => name.Localize();

    /// <summary>-1 for an entry without one.</summary>
    public int Category => EnsureInitialized().category?.Category ?? -1;

    public int ID => EnsureInitialized().IdData?.ID ?? -1;
    public int id => ID;

    public override bool TryInitialize(PileEntry entry)
    {
        initializeAttempted = true;
        settings = Pile.GetAspect<TFolderSettings>(entry);
        IdData = entry?.Get<LegacyIDData>();
        if (settings is null || IdData == null)
            return false;
        category = entry.Get<PileCategoryData>();
        if (!Initialize(entry))
            return false;
        (this.entry, key) = (entry, entry.Key);
        return true;
    }

    public override IEnumerable<(Type DataType, DataRequirement Requirement)> GetUsedDataTypes() =>
        [(typeof(LegacyIDData), DataRequirement.ForAllElements), .. PileAspect<TFolderSettings>.Default.GetUsedDataTypes(), .. GetUsedSubDataTypes()];

    /// <summary>Reads the data that it needs from the entry. Returns false if the entry does not fit.</summary>
    protected abstract bool Initialize(PileEntry entry);

    /// <summary>The classes of blocks that <see cref="Initialize"/> reads.</summary>
    protected abstract IEnumerable<(Type DataType, DataRequirement Requirement)> GetUsedSubDataTypes();

    protected LegacyPileAspect<TAspect, TFolderSettings> EnsureInitialized()
    {
        if (!initializeAttempted && entry == null)
        {
            entry = Pile.Get(key);
            TryInitialize(entry);
        }
        return this;
    }

    public static bool operator ==(LegacyPileAspect<TAspect, TFolderSettings> a, LegacyPileAspect<TAspect, TFolderSettings> b) =>
        ReferenceEquals(a, b) || (Exists(a) ? Exists(b) && a.Entry == b.Entry : !Exists(b));

    public static bool operator !=(LegacyPileAspect<TAspect, TFolderSettings> a, LegacyPileAspect<TAspect, TFolderSettings> b) => !(a == b);

    public static implicit operator bool(LegacyPileAspect<TAspect, TFolderSettings> aspect) => Exists(aspect);
    public static implicit operator EngineObject(LegacyPileAspect<TAspect, TFolderSettings> aspect) => Exists(aspect) ? aspect.Owner : null;

    public bool Equals(TAspect other) => Exists(other) && Entry == other.Entry;
    public override bool Equals(object other) => ReferenceEquals(this, other) || (other?.GetType() == GetType() && Equals((TAspect)other));
    public override int GetHashCode() => Entry?.Key?.GetHashCode() ?? 0;
    public override string ToString() => $"{GetType()} [{Entry}]";

    void IMadeFromText.MakeFromText(string text) => key = PileUtilities.ReadKey(text);

    static bool Exists(LegacyPileAspect<TAspect, TFolderSettings> aspect) => aspect is not null && aspect.Owner != null;
}
