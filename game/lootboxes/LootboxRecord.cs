/*
 * Supplies what LootboxBuilder copies into a new Lootbox. Level and characters are defaults that
 * its setters may replace, while the two generators are read later, when the content is drawn.
 */
namespace Vantor.Game;

/// <summary>One kind of lootbox: a file in `lootboxes/kinds`.</summary>
[AssetHome(Folder)]
public class LootboxRecord : DataAsset
{
    /// <summary>
    /// LootboxAttribute also uses this path to turn a file name into an id.
    /// </summary>
    public const string Folder = "lootboxes/kinds";

    /// <summary>
    /// It must not be negative, because GetLootboxRecord returns null for such ids.
    /// </summary>
    [Description("a number that no other lootbox has")]
    public int id;

    public LootboxLevel level;

    [Description("who presents it")]
    public CharacterPrefabs.DisplayCharacter majorCharacter;

    [Description("who stands on the other side")]
    public CharacterPrefabs.DisplayCharacter minorCharacter;

    [Id(typeof(TaskDatabase)), Description("the generator that draws its content, unless the opener brings the content")]
    public int rewardGenerator = -1;

    [Id(typeof(TaskDatabase)), Description("the generator of what is added while the player has the bonus effect")]
    public int bonusRewardGenerator = -1;

    [Description("the video that doubles the reward; empty for none")]
    public string doubleRewardTag = "";

    public string name => ObjectName;
}
