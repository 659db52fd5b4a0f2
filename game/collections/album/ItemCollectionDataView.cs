namespace Vantor.Game;

/// <summary>An item of a set, or of its reward. Its mode is 1 when the player knows the item, else 0.</summary>
public class ItemCollectionDataView : ItemPrefabCustom
{
    [Stored, MayBeLeftOut, Description("its modes are named like the rarities, or stand in their order")]
    ModeSwitcher rarity;

    public void Init(Item item, bool known, bool setActive)
    {
        Init(item, "");
        modeSwitcher.Mode = known ? 1 : 0;
        if (!rarity.SetMode(item.Data.Rarity.RarityName))
            rarity.Mode = item.Data.Rarity.RarityIndex;
        Active = setActive;
    }
}
