namespace Vantor.Game;

/// <summary>A row of a trader's price table.</summary>
public class ItemPrice
{
    [Description("the player pays by watching a video")]
    public bool adsMode;

    [Description("L is the player's level, C the amount that is bought already")]
    public ItemDynamic price;

    public ItemData item;
}
