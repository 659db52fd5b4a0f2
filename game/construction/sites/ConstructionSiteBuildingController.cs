namespace Vantor.Game;

/// <summary>Starts the site of an entity that the player has bought.</summary>
public static class ConstructionSiteBuildingController
{
    public static event Action<EntityBase> OnStartBuild;

    public static void BuildStart(EntityBase owner, EntityBuildData shopPack)
    {
        owner.IsTemporary = false;
        var shop = owner.EntityData.GetData<ComponentShopData>();
        var site = owner.GetCustomComponent<CCConstructionSite>();
        owner.isComplete = site == null;
        site?.SetShopPack(shop == null ? -1 : Array.IndexOf(shop.ShopPacks, shopPack));
        OnStartBuild?.Invoke(owner);
        if (shop != null && shop.CanBuy().Type != CanBuyResult.Success)
            GUIController.ShowShop(owner.EntityData);
    }
}
