namespace Vantor.Game;

/// <summary>Items of a room that are renovated together, level by level.</summary>
public class RoomItemGroup
{
    public enum ItemState
    {
        Broken = 0,
        Empty = 1,
        /// <summary>The item takes its first look that is not the default.</summary>
        Repaired = 2,
        /// <summary>The item takes the look that the player chooses.</summary>
        Upgraded = 3,
        ForcedVariant = 4,
    }

    /// <summary>The statistics report these names.</summary>
    public enum LockType
    {
        price = 0,
        video = 1,
    }

    public string name;
    [Description("the names of the room's items that belong to it")] public List<string> itemList = [];
    [Description("what changes at each level of the group")] public List<ItemLevel> levels = [];
    [Description("looks that cost items or a video; the swipe gives the first of them for the stage's price")]
    public LockedStepVariant[] lockedVariants = [];
    [Description("where its bubble stands, from the picture's lower left corner")]
    public Vector2 bubbleNode;
    [Description("the point from 0 0 to 1 1 that the view leans towards; with y at 1 the brush lies below the bubble")]
    public Vector2 cameraNode = new(0.5f);
    [Description("the level whose icon stands for the group")]
    public int mainBubbleIndex;

    readonly List<string> controlledItems = [];

    public Sprite mainIcon => levels is { Count: > 0 } ? levels[Math.Clamp(mainBubbleIndex, 1, levels.Count) - 1].icon : null;

    /// <summary>Returns whether some level lets the player choose the item's look.</summary>
    public bool ControlsItemVariants(string item)
    {
        if (controlledItems.Count == 0)
            controlledItems.AddRange(GetItems(ItemState.Upgraded, 1, levels.Count));
        return controlledItems.Contains(item);
    }

    /// <summary>Returns the items that a range of levels changes in that way, each once. Levels count from 1.</summary>
    public List<string> GetItems(ItemState change, int firstLevel, int lastLevel)
    {
        var items = new List<string>();
        for (var level = firstLevel; level <= Math.Min(lastLevel, levels.Count); level++)
            foreach (var upgrade in levels[level - 1].itemStates)
                if (upgrade.change == change && !items.Contains(upgrade.item))
                    items.Add(upgrade.item);
        return items;
    }

    /// <summary>Returns the designers' lock of a look, whatever the player has unlocked, or null.</summary>
    public LockedStepVariant ItemVariantUnlock(string variant) => Array.Find(lockedVariants, locked => locked.variant == variant);

    public class ItemLevel
    {
        public List<ItemUpgrade> itemStates = [];
        [Description("levels of other groups that must be complete first")]
        public List<RoomStageSimple> prerequisites = [];
        public Sprite icon;
    }

    public class ItemUpgrade
    {
        public string item;
        [Description("Repaired gives the first look that is not the default, Upgraded the look that the player chooses")] public ItemState change;
        [Description("the name of the look, for the change ForcedVariant")] public string forcedVariant = "";

        /// <summary>Returns the look that the item takes when the player chooses <paramref name="chosen"/>. It is empty for none.</summary>
        public string GetVariant(RoomData room, string chosen) => change switch
        {
            ItemState.Repaired => room.GetMinorUpgrade(item),
            ItemState.Upgraded => chosen,
            ItemState.ForcedVariant => forcedVariant,
            _ => "",
        };
    }

    public class LockedStepVariant
    {
        public string variant;
        public LockType lockType;
        public Item price;
    }
}
