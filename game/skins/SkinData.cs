/*
 * Describes a skin as the database stores it, the same for any player. SkinManager wraps each
 * entry in a Skin, which adds the unlocked flag and the end time.
 */
namespace Vantor.Game;

/// <summary>One look of an entity type. The owner's default look must be its first entry.</summary>
[AssetHome("databases/skins")]
public class SkinData : DatabaseEntry<SkinDatabase, SkinData, SkinDatabase.CategorySettings>
{
    [Description("the key of its name")]
    public string title = "";

    [Description("the key of its description")]
    public string description = "";

    [Description("the key of the text that tells how to get it")]
    public string unlockDescription = "";

    [Id(typeof(EntityDatabase)), Description("the entity type that wears it")]
    public int ownerId = -1;

    /// <summary>
    /// An id of 0 or more counts, and that item's gain unlocks the skin for ever.
    /// </summary>
    [Id(typeof(ItemDatabase)), Description("an item whose gain unlocks it")]
    public int connectedItem = -1;

    [Description("the owner wears it at first")]
    public bool isDefault;

    /// <summary>
    /// Like isDefault, it keeps the skin off sale even when isBuyable is set.
    /// </summary>
    [Description("the player has it from the start")]
    public bool isUnlocked;

    public bool isBuyable;
    public List<Item> price = [];
}
