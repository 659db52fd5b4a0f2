namespace Vantor.SDK;

/// <summary>The definition of one kind of item: a row of `databases/items.yaml`. A field of this type is written as the item's name.</summary>
[AssetHome("databases/items")]
[DefaultAsset("icon", "items")]
public class ItemData : DatabaseEntry<ItemDatabase, ItemData, ItemDatabase.CategorySettings>, ILeveled
{
    /// <summary>How much of a storage's capacity a stack takes.</summary>
    public enum WeightMode
    {
        /// <summary>One for each unit.</summary>
        Normal = 0,
        /// <summary>One for the whole stack.</summary>
        SingleSlot = 1,
        Weightless = 2,
        Unstorable = 3,
    }

    /// <summary>Each handler sees the value that the previous one left.</summary>
    public delegate void CanBeProducedDelegate(ItemData _item, ref bool _value);

    [Stored, Description("the picture of the item when it drops, if that differs from its icon")] Sprite iconDrop;
    [Description("the item as an object in the world, if it has one")] public SceneObject prefab;
    [Description("the value of one in coins")] public double BasicPrice;
    [Description("the seconds that it takes to make one")] public int BasicTime;
    [Description("the experience that one gives")] public double ExpOnUse;
    [Description("texts and pictures that replace the category's")] public ItemDescription[] ItemDescriptions = ItemDescription.CreateAll(false);
    [Description("the player's level from which it can be made")] public int Level;
    [ItemTagMask, Description("its tags, from the database's Tags")] public int TagMask;
    [Description("how much room it takes in its storage")] public WeightMode Weight;

    Rarity? rarity;

    /// <summary>A handler sets the value to false to say that the item cannot be made.</summary>
    public static event CanBeProducedDelegate OnCanBeProduced;

    /// <summary>A handler sets the value to true to lock the item.</summary>
    public static event CanBeProducedDelegate OnProductionLocked;

    public Sprite IconDrop
    {
        get => iconDrop != null ? iconDrop : Icon;
        set => iconDrop = value == Icon ? null : value;
    }

    public ItemDescription[] _Descriptions => ItemDescriptions;

    public int BaseCurrencyId => Owner.bankCurrencyId;

    /// <summary>The value of one in gems, rounded up.</summary>
    public double HardPrice => ItemDatabase.Instance == null ? 1 : Math.Ceiling(BasicPrice * ItemDatabase.Instance.SoftToHard);

    /// <summary>A new list with the names of its tags.</summary>
    public List<string> TagList => new List<string>(ItemDatabase.Instance.Tags).FindAll(GotTag);

    /// <summary>The first of the database's rarity tags that the item has, or else the lowest rarity.</summary>
    public Rarity Rarity => rarity ??= Math.Max(Array.FindIndex(ItemDatabase.Instance.RarityTags, tag => (TagMask & (1 << tag)) > 0), 0);

    int ILeveled.Level => Level;

    /// <summary>The capacity that a stack of that size takes.</summary>
    public static double WeightGet(ItemData item, double count) => WeightAdd(item, 0, count);

    /// <summary>The change of weight when a stack grows.</summary>
    public static double WeightAdd(ItemData item, double currentAmount, double addAmount) => item == null ? 0 : item.Weight switch
    {
        WeightMode.Normal => addAmount,
        WeightMode.SingleSlot when currentAmount <= 0 && addAmount > 0 => 1,
        _ => 0,
    };

    /// <summary>The change of weight when a stack shrinks: zero or negative.</summary>
    public static double WeightRemove(ItemData item, double currentAmount, double removeAmount) => item == null ? 0 : item.Weight switch
    {
        WeightMode.Normal => -removeAmount,
        WeightMode.SingleSlot when currentAmount > 0 && removeAmount >= currentAmount => -1,
        _ => 0,
    };

    /// <summary>Whether the player has the item's level and no handler objects.</summary>
    public bool CanBeProduced(Player player)
    {
        if (player.level < Level)
            return false;
        bool isProducible = true, isLocked = false;
        OnCanBeProduced?.Invoke(this, ref isProducible);
        OnProductionLocked?.Invoke(this, ref isLocked);
        return isProducible && !isLocked;
    }

    public bool GotTag(string tag) => (TagMask & ItemDatabase.MaskOf(tag)) != 0;
}
