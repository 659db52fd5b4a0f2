namespace Vantor.Samples;

/// <summary>Lets the player place a building with an <see cref="EntityBuilder"/>. The purchase appears in the analytics log.</summary>
public sealed class BuilderSample : SceneComponent
{
    [Stored] EntityData building;

    /// <summary>Gives the player the level and the goods that the building needs, and starts the drag.</summary>
    public void Place()
    {
        if (Map.DraggedObject != null)
            return;
        var shop = building.GetData<ComponentShopData>();
        Player.Current.level = Math.Max(Player.Current.level, shop.Level);
        if (shop.GetPack() is not { } pack)
            return;
        PlayerItems.Current.AddItems([pack.Item, .. pack.FinalizePrice ?? []], null, ProcessMethod.NoCheck, DisplayType.Hidden);
        EntityBuilder.CreateDraggable(building, true, false);
    }
}
