namespace Vantor.SDK;

/// <summary>The pass of one season: its points item and its levels.</summary>
[AssetHome("databases/passes")]
public class PassData : DatabaseEntry<PassDatabase, PassData, PassDatabase.CategorySettings>
{
    [Season]
    public string seasonName = "";

    [Id(typeof(ItemDatabase)), Description("every gain of this item counts as points")]
    public int itemId = -1;

    [Description("whether the player's points items are taken away when the pass ends")]
    public bool removeOnClosed = true;

    [Id(typeof(ItemDatabase)), Description("what the player gets in place of each; optional")]
    public int replacementId = -1;

    [Description("the bundle that unlocks the paid rewards")]
    public BundleBySpendingTag bundleTag = new();

    [Stored, Description("their thresholds must rise")] PassLevel[] levels = [];

    public PassLevel[] Levels
    {
        get
        {
            if (levels is [var first, ..] && first.PassData != this)
                for (var i = 0; i < levels.Length; i++)
                    (levels[i].PassData, levels[i].Number) = (this, i + 1);
            return levels;
        }
    }
}
