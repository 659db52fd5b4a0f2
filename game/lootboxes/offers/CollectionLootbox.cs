/*
 * Exposes the stored settings of one album lootbox through read-only properties. Nearly all of
 * them pass a field on unchanged; IsAds and IsAdsReRoll combine a switch with its video tag.
 */
namespace Vantor.Game;

/// <summary>The designers' description of a lootbox that the album sells.</summary>
public class CollectionLootbox : ICollectionLootbox
{
    [Stored, Lootbox] int lootboxId;

    [Stored, Description("the key of its name")]
    string description = "";

    [Stored] bool useAdditonalDescription;
    [Stored] bool canBeBought;

    [Stored, Description("it costs the video adsTag instead of its price")]
    bool isFree;

    [Stored, Description("the video adsReRollTag swaps its content for a new draw")]
    bool canBeRerolled;

    [Stored] Item price = new();

    [Stored, Description("the price of another one, directly after one was opened; left out, the usual price")]
    Item rerollPrice = new();

    [Stored] string adsTag = "", adsReRollTag = "";

    [Stored, Lootbox, Description("the lootboxes that are offered after this one was opened")]
    List<int> buyAdditional = [];

    [Stored] Sprite icon;

    public Item Price => price;
    /// <summary>
    /// Returned as stored; the fallback to the usual price is not applied here.
    /// </summary>
    public Item PriceReRoll => rerollPrice;
    public Sprite Icon => icon;
    public int LootboxId => lootboxId;
    /// <summary>
    /// Needs all three: with isFree and canBeBought set but an empty adsTag it is false.
    /// </summary>
    public bool IsAds => isFree && canBeBought && !string.IsNullOrEmpty(adsTag);
    public string AdsTag => adsTag;
    public bool CanBeBought => canBeBought;
    public bool IsAdsReRoll => canBeRerolled && !string.IsNullOrEmpty(adsReRollTag);
    public string AdsReRollTag => adsReRollTag;
    public string Description => description;
    public bool UseAdditionalDescription => useAdditonalDescription;
    /// <summary>
    /// Hands out the stored list itself, so a caller that changes it changes these settings.
    /// </summary>
    public List<int> RerollsID => buyAdditional;
}
