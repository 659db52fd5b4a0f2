namespace Vantor.Game;

/// <summary>A lootbox that the album sells.</summary>
public interface ICollectionLootbox
{
    Item Price { get; }

    /// <summary>The price of another one, directly after one was opened.</summary>
    Item PriceReRoll { get; }

    Sprite Icon { get; }
    int LootboxId { get; }

    /// <summary>It costs a video instead of its price.</summary>
    bool IsAds { get; }

    string AdsTag { get; }
    bool CanBeBought { get; }

    /// <summary>A video swaps its content for a new draw.</summary>
    bool IsAdsReRoll { get; }

    string AdsReRollTag { get; }
    string Description { get; }
    bool UseAdditionalDescription { get; }

    /// <summary>The ids of the lootboxes that are offered after this one was opened.</summary>
    List<int> RerollsID { get; }
}
