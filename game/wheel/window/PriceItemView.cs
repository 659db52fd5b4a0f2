/*
 * Keeps a clone of the price given to Init and compares it with the current inventory at each
 * UpdateView, which does nothing until there is a price whose item has data.
 */
namespace Vantor.Game;

/// <summary>Shows how many the player owns of the item of a price.</summary>
public class PriceItemView : SceneComponent
{
    [Stored] ClickableItemPrefab priceItem;
    [Stored, Description("turns red while the player has too few")] Text textX;

    Item price;

    public void Init(Item price)
    {
        this.price = price.Clone();
        UpdateView();
    }

    public void UpdateView()
    {
        if (price is null || price.Data == null)
            return;
        var owned = PlayerItems.Current.ItemCount(price.id);
        // A player who owns 7 sees 7 for a price of 1, and 7/3 for a price of 3.
        priceItem.Init(price.Data, GUIItem.StandartColor, price.Count == 1 ? $"{owned}" : $"{owned}/{price.Count}");
        textX.Color = owned >= price.Count ? GUIItem.StandartColor : GUIItem.BadColor;
    }
}
