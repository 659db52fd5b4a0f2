namespace Vantor.Game;

/// <summary>An amount that says how it is shown when the player gets it.</summary>
public class ItemWithDisplayType : Item
{
    public DisplayType DisplayType;

    public ItemWithDisplayType() { }

    public ItemWithDisplayType(Item item, DisplayType displayType = DisplayType.Normal) : base(item) => DisplayType = displayType;
}
