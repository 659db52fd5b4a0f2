namespace Vantor.Game;

/// <summary>Lays an item on the map for the player to tap.</summary>
public class TutorialActionSpawnItem : TutorialAction
{
    public Item Item = new();
    public Vector3 Position;

    [Description("shown in place of the item's icon until the next load")]
    public Sprite CustomImage;

    protected override void Begin()
    {
        var lying = ItemObject.Create(Item.Clone(), Position);
        if (CustomImage != null)
            lying.Sprite.Sprite = CustomImage;
        Complete();
    }
}
