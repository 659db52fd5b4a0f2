namespace Vantor.Game;

/// <summary>A thing in a room, with the looks that it can take.</summary>
public class RoomItem
{
    public string name;
    [Description("its looks; a saved look that no longer exists becomes the first, so the worn one stands last")]
    public ItemVariant[] variants = [];
    [Description("the name of one of the database's appear effects, or empty")]
    public string appearEffect = "";

    public bool GotVariant(string variantName) => Array.Exists(variants, variant => variant.name == variantName);
}
