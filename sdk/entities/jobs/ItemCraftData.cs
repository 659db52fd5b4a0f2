/*
 * Describes a product, its ingredients, its duration and what unlocks it. Availability in the
 * build is checked first; the player's level and the optional condition count only after that. The
 * queue data that lists a recipe calls Init and DeInit, which pass the call on to the condition.
 */
namespace Vantor.SDK;

/// <summary>A recipe: what one job makes, from what, and how long it takes.</summary>
public class ItemCraftData
{
    /// <summary>The <see cref="Level"/> of a recipe that this build does not have.</summary>
    public const int NeverAvailable = int.MaxValue;

    [Description("the product and how many one job makes")]
    public Item Item = new(0, 1);

    [Description("the items that are paid to start a job")]
    public List<Item> Components = [];

    [Description("seconds; with a negative time the building does not count as a producer of the item")]
    public int Time;

    [Stored, Description("must be true as well before the recipe is unlocked")]
    ICondition condition;

    [Stored, Description("a build parameter without which the recipe does not exist")]
    string parameterNeeded = "";

    [Description("the player level that unlocks the recipe")]
    public int level = 1;

    public ItemCraftData() { }

    /// <summary>
    /// The item is copied, and the recipe takes over the item's own level when its data is known;
    /// otherwise the level stays 1.
    /// </summary>
    public ItemCraftData(Item item)
    {
        Item = new Item(item);
        if (Item.Data != null)
            level = Item.Data.Level;
    }

    public ItemCraftData(ItemData item) : this(new Item(item, 0)) { }

    public ItemCraftData(ItemCraftData source) => CopyFrom(source);

    public ICondition Condition => condition;

    /// <summary>
    /// A recipe that names a parameter is unavailable while the misc bundle data is missing.
    /// </summary>
    public bool IsAvailableInBundle => string.IsNullOrEmpty(parameterNeeded)
        || (BundleManager.GetData<BundleDataMisc>() is { } misc && misc.parameterList.Contains(parameterNeeded));

    /// <summary>
    /// The huge value puts a missing recipe beyond any real player level, so callers can compare
    /// levels without checking availability too.
    /// </summary>
    public int Level => IsAvailableInBundle ? level : NeverAvailable;

    public bool IsConditionTrue => condition == null || condition.IsTrue;

    public bool IsUnlocked => IsAvailableInBundle && Player.Current.level >= level && IsConditionTrue;

    public void Init() => condition?.Init();

    public void DeInit() => condition?.DeInit();

    /// <summary>Copies everything but the condition and the build parameter.</summary>
    public void CopyFrom(ItemCraftData source)
    {
        if (source == this)
            return;
        // Product and ingredients become new Item objects, so that changing a count in the copy
        // leaves the source alone.
        Item = new Item(source.Item);
        Time = source.Time;
        // Reads Level, not the field: as the build parameter is not copied, a source missing from
        // this build passes on int.MaxValue, which keeps the copy locked.
        level = source.Level;
        Components = source.Components.ConvertAll(component => new Item(component));
    }
}
