namespace Vantor.Game;

/// <summary>
/// The designer data of one room. A stage, the item group that it renovates and the item whose variants it offers have the same name.
/// </summary>
[AssetHome("rooms/data")]
public class RoomData : DatabaseEntry<RoomDatabase, RoomData, RoomDatabase.CategorySettings>
{
    /// <summary>The variant name of an item that shows nothing.</summary>
    public const string emptyVariant = "empty";

    [Description("small pictures of the worn and the finished room, which the room list shows while it loads")]
    public Sprite LockedIcon, FinishIcon;
    public StringLocale Description;
    [Description("the room's only atlas, used when atlasReferences is empty")]
    public AssetReferenceSpriteAtlas atlasReference;
    public AssetReferenceSpriteAtlas[] atlasReferences = [];
    [Description("paths of the atlases, used when the database does not load by address")]
    public string[] atlases = [];
    [Description("the source file of an import; the game does not read it")]
    public string jsonPath;
    [Description("the offset of an import; the game does not read it")]
    public Vector2 importOffset;
    [Description("the room is open from the start")]
    public bool defaultUnlock;
    [Description("opens the room when it becomes true")]
    public ICondition unlockCondition = new ConditionList();
    [Description("the parts stand in the world, at their depth")]
    public bool is3DRoom;
    [Description("the places in the picture, from back to front")]
    public RoomSlot[] slots = [];
    [Description("the things in the room, with their looks")] public RoomItem[] items = [];
    [Description("the name of the worn look that every item has at first")]
    public string defaultVariant;
    [Description("the groups of things that one bubble changes")] public List<RoomItemGroup> itemGroups = [];
    [Description("how many stages are offered at once")]
    public int stepChoice = 2;
    [Description("the steps of the renovation, with their prices")] public List<RoomStage> stages = [];
    [Description("paid when so many stages are finished, whichever they are")]
    public RoomReward[] rewards = [];

    public IReadOnlyList<AssetReferenceSpriteAtlas> AtlasReferences => atlasReferences;
    public IReadOnlyList<string> Atlases => atlases;
    public bool Is3DRoom => is3DRoom;
    public RoomSlot[] Slots => slots;
    public RoomItem[] Items => items;
    public bool DefaultUnlock => defaultUnlock;
    public ICondition UnlockCondition => unlockCondition;

    public RoomItem GetItem(string name) => Array.Find(items, item => item.name == name);

    public RoomItemGroup GetGroup(string name) => itemGroups.Find(group => group.name == name);

    /// <summary>Returns the first stage of the last group that lists the item, or null.</summary>
    public RoomStage GetStage(string itemName) =>
        itemGroups.FindLast(group => group.itemList.Contains(itemName)) is { } owner ? FindStage(owner.name) : null;

    /// <summary>Returns the first stage of that name, or null.</summary>
    public RoomStage FindStage(string stageName) => stages.Find(stage => stage.name == stageName);

    /// <summary>Returns the group level that a stage applies, or null when the data has none.</summary>
    public RoomItemGroup.ItemLevel GetLevel(string groupName, int level) =>
        GetGroup(groupName) is { } group && level >= 1 && level <= group.levels.Count ? group.levels[level - 1] : null;

    public ItemVariant GetItemVariant(string itemName, string variantName) =>
        string.IsNullOrEmpty(variantName) ? null : Array.Find(GetVariants(itemName), variant => variant.name == variantName);

    public ItemVariant[] GetVariants(string itemName) => GetItem(itemName)?.variants ?? [];

    /// <summary>Returns the look that a repair gives the item: its first one that is not the default.</summary>
    public string GetMinorUpgrade(string itemName) =>
        Array.Find(GetVariants(itemName), variant => variant.name != defaultVariant)?.name ?? defaultVariant;

    /// <summary>Returns the part names of the item's slots.</summary>
    public List<string> GetFullPartList(string itemName)
    {
        var parts = new List<string>();
        foreach (var slot in slots)
            if (slot.item == itemName)
                parts.Add(slot.part);
        return parts;
    }

    public Item[] GetReward(int stepCount) => Array.Find(rewards, reward => reward.stepCount == stepCount)?.items;

    /// <summary>Returns the first reward that lies less than a tenth of the room from that share of it, or null.</summary>
    public Item[] GetReward(float stepValue) =>
        Array.Find(rewards, reward => Math.Abs((float)reward.stepCount / stages.Count - stepValue) < 0.1f)?.items;

    /// <summary>Returns the items of all rewards after that many stages.</summary>
    /// <param name="skipDuplicates">Sums the counts of equal items.</param>
    public Item[] GetRemainingReward(int stepCount, bool skipDuplicates)
    {
        var remaining = new List<Item>();
        foreach (var reward in rewards)
            if (reward.stepCount > stepCount)
                remaining.AddRange(reward.items);
        return [.. skipDuplicates ? Item.AddItemsToListWithoutDuplicates(remaining, new List<Item>()) : remaining];
    }
}
