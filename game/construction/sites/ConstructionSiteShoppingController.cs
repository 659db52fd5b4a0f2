namespace Vantor.Game;

/// <summary>Places a bought building that has a construction site as an unfinished one, in place of the shop's tent.</summary>
public static class ConstructionSiteShoppingController
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void RunInit() => ShoppingController.OnCustomBuild += TryBuild;

    static bool TryBuild(EntityBase entity, bool takeMoney, bool noConfirm)
    {
        if (!entity.HasCustomComponent<CCConstructionSite>())
            return false;
        BuildEntity(entity, takeMoney);
        return true;
    }

    static void BuildEntity(EntityBase dragged, bool takeMoney)
    {
        var type = dragged.EntityData;
        var pack = type.GetData<ComponentShopData>() is { } shop ? shop.GetPack() : null;
        var entity = CreateEntity(dragged);
        if (!takeMoney || IsFree(pack))
            Build();
        else
            Payment.Pay(pack.Item, Build, () => PayDecline(entity), entity.ViewGameObject, !pack.Item.Data.Settings.IsCurrency, "shop_build");

        void Build()
        {
            if (!takeMoney)
                entity.Controller.RemoveEntityFromStorage(type);
            ConstructionSiteBuildingController.BuildStart(entity, pack);
            ShoppingController.CallDragConfirm(type);
        }
    }

    // It stays temporary until it is paid for, so that it is not saved before.
    static EntityBase CreateEntity(EntityBase dragged)
    {
        var entity = EntityBase.Create(dragged.EntityData, dragged.Position, false);
        entity.IsTemporary = true;
        entity.GetData<ComponentMapObjectData>().IsFlipped = dragged.GetData<ComponentMapObjectData>().IsFlipped;
        entity.ViewObjectCreate();
        return entity;
    }

    static bool IsFree(EntityBuildData pack) => pack?.Item is not { id: not -1, Count: > 0 };

    static void PayDecline(EntityBase entity)
    {
        entity.Destroy();
        ShoppingController.CallDragCancel(entity.EntityData);
    }
}
