namespace Vantor.Game;

/// <summary>One sprite of a look.</summary>
public struct ItemPart
{
    public string item;
    [Description("the part name of the slot that it fills")]
    public string slot;
    [Description("the name of its sprite in the room's atlas")]
    public string image;
    [Description("where the slot's pivot lies")]
    public Vector3 position;
    [Description("when it is left out, the sprite gives size and position: its pivot is the origin of the room")]
    public Vector2 size;

    /// <summary>Returns the part with the size and the middle of its sprite, unless it has a size of its own.</summary>
    public readonly ItemPart PlacedBy(Sprite sprite) => size != Vector2.Zero || sprite == null
        ? this
        : this with { size = sprite.Rect.Size / sprite.PixelsPerUnit, position = new Vector3((sprite.Rect.Size / 2 - sprite.Pivot) / sprite.PixelsPerUnit, 0) };
}
