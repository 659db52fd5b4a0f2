namespace Vantor.Game;

/// <summary>One look of a room's item.</summary>
public class ItemVariant
{
    public string name;
    public ItemPart[] parts = [];
    [Description("the name of its button's sprite in the room's atlas")]
    public string icon;

    public IReadOnlyList<ItemPart> Parts => parts;
}
