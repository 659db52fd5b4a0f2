namespace Vantor.SDK;

/// <summary>All kinds of items, their tags, and the items that have a special role.</summary>
public class ItemDatabase : Database<ItemDatabase, ItemData, ItemDatabase.CategorySettings>
{
    static readonly List<ItemData> nullResult = [];

    [Description("coins")] public ItemData basicCurrency;
    [Description("gems, which buy missing goods and time")] public ItemData bankCurrency;
    [Description("experience")] public ItemData exp;
    [Description("the second soft currency")] public ItemData secondaryCurrency;
    [Description("this database owns the tags and is the one that the game uses")] public bool isPrimaryForTags;
    [Description("the names of all tags, 31 at most")] public string[] Tags = [""];
    [Description("the positions in Tags of the tags that are rarities, the lowest rarity first")] public int[] RarityTags = [];

    readonly Dictionary<TagPair, List<ItemData>> tag2Items = [];

    public int basicCurrencyId
    {
        get => Item.IdOf(basicCurrency);
        set => basicCurrency = Get(value);
    }

    public int bankCurrencyId
    {
        get => Item.IdOf(bankCurrency);
        set => bankCurrency = Get(value);
    }

    public int expId
    {
        get => Item.IdOf(exp);
        set => exp = Get(value);
    }

    /// <summary>What a gem is worth in coins.</summary>
    public double HardToSoft => bankCurrency.BasicPrice;

    public double SoftToHard => 1 / HardToSoft;

    /// <summary>The bits that stand for a tag.</summary>
    int eraser => ~(-1 << Tags.Length);

    /// <summary>Searches the databases with those explorer names, or the game's own if there are no names.</summary>
    public static List<ItemData> GetByTagFrom(string[] includeList, int tagMask, int exclusiveTagMask = 0)
    {
        if (includeList.CountSafe() == 0)
            return Instance.GetByTag(tagMask, exclusiveTagMask);
        var found = new List<ItemData>();
        foreach (var database in EnumerateDatabases())
            if (Array.IndexOf(includeList, database.ExplorerName) >= 0 || Array.IndexOf(includeList, database.ExplorerDBName) >= 0)
                found.AddRange(database.GetByTag(tagMask, exclusiveTagMask));
        return found;
    }

    /// <summary>The items that have all tags of the first mask and none of the second. The list is shared: do not change it.</summary>
    public List<ItemData> GetByTag(int tagMask, int exclusiveTagMask = 0)
    {
        if (tagMask == 0)
            return nullResult;
        var key = new TagPair(ValidateTagMask(tagMask), ValidateTagMask(exclusiveTagMask));
        if (tag2Items.TryGetValue(key, out var found))
            return found;
        found = [];
        foreach (var item in this)
            if ((item.TagMask & key.InclusiveTag) == key.InclusiveTag && (item.TagMask & key.ExclusiveTag) == 0)
                found.Add(item);
        return tag2Items[key] = found;
    }

    /// <summary>The list is empty for an unknown tag.</summary>
    public List<ItemData> GetByTag(string tag) => GetByTag(MaskOf(tag));

    public int ValidateTagMask(int tagMask) => tagMask & eraser;

    public override void ResetCaches()
    {
        base.ResetCaches();
        tag2Items.Clear();
    }

    public void UpdateInstance()
    {
        if (isPrimaryForTags)
            Instance = this;
    }

    /// <summary>The bit of a tag, or 0 for an unknown one.</summary>
    internal static int MaskOf(string tag) => Array.IndexOf(Instance.Tags, tag) is var index and >= 0 ? 1 << index : 0;

    protected override void WhenCreated() => OnInstanceAutoSelected += OnAutoSelected;

    protected override void WhenDestroyed()
    {
        OnInstanceAutoSelected -= OnAutoSelected;
        base.WhenDestroyed();
    }

    void OnAutoSelected(ItemDatabase selected) => UpdateInstance();

    public readonly record struct TagPair(int InclusiveTag, int ExclusiveTag = 0);

    public class CategorySettings : Settings
    {
        [Description("has no effect")] public bool IsSeed;
        public bool IsUnique;

        [Description("its items are money, which is never bought with gems when it is short")]
        public bool IsCurrency;

        [Description("how a gain of its items is shown when the caller asks for the normal display")]
        public DisplayType DropEffect;

        [Description("the descriptions of items that have none of their own")]
        public ItemDescription[] DefaultDescriptions = ItemDescription.CreateAll(true);
    }
}
