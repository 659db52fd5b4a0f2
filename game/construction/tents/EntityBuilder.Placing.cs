namespace Vantor.Game;

// A builder that the player drags to its place and pays for.
public partial class EntityBuilder
{
    const float PurchaseSoundDelay = 0.5f;

    /// <summary>Creates a builder that follows the pointer. Returns null when the database has no type for builders.</summary>
    /// <param name="takeMoney">False takes the building out of the player's storage.</param>
    /// <param name="noConfirm">It is placed as soon as the player lets go.</param>
    public static EntityBuilder CreateDraggable(EntityData entity, bool takeMoney, bool noConfirm)
    {
        var builder = CreateFor(entity, ShoppingController.Snap(entity, GameCamera.PointMouse()));
        if (builder == null)
            return null;
        if (builder.Pack == null)
            EngineLog.Error($"Object {entity.ObjectName} does not have a shop pack, yet was created!", builder);
        builder.ViewObjectCreate();
        var drag = new ShoppingController.ShopDragProcess(builder.MapObject, !noConfirm, false, true);
        builder.OnThisEntityDestroy += _ => drag.Dispose();
        builder.MapObject.StartDrag(() => builder.BuildTimerStart(builder.Pack?.time ?? 0, false, takeMoney), builder.PayDecline);
        builder.OnPlaced?.Invoke();
        OnGlobalPlaced?.Invoke(builder);
        return builder;
    }

    /// <summary>Accepts the place and starts the work.</summary>
    /// <param name="forced">The price has been paid already.</param>
    public void BuildTimerStart(int time, bool forced, bool takeMoney)
    {
        if (IsDestroyed)
            return;
        if (!OnStartBuild.Execute(Entity, ViewObjectPosition, ExGenericDelegates.FuncMode.All, true))
            Destroy();
        else if (EntityID < 0)
        {
            EngineLog.Error("Can't start constuction. Entity is not assigned!", this);
            Destroy();
        }
        else if (jobs.GotJob())
            EngineLog.Warning("Trying to set build timer even though it's already set.", this);
        else if (takeMoney && !forced)
            Payment.Pay(Pack?.Item ?? new Item(Item.Coin, 0), () => StartWork(time, true), PayDecline, ViewGameObject, paymentTag);
        else
            StartWork(time, takeMoney);
    }

    void StartWork(int time, bool takeMoney)
    {
        IsSet = true;
        if (!takeMoney)
            Controller.RemoveEntityFromStorage(Entity);
        var isTimed = takeMoney && time > 0;
        if (isTimed)
        {
            MapObject.RemoveFromMap();
            ViewObjectDestroy();
            ViewObjectCreate();
            jobs.AddJob(time);
        }
        OnConfirm?.Invoke(true);
        if (!isTimed)
            BuiltEntity(false, true);
        OnGlobalConfirm?.Invoke(this, true);
        if (SoundManager.instance != null && SoundManager.SoundPurchase is { } purchase)
            Sound.Play(purchase.ObjectName);
        if (Entity.GetData<ComponentShopData>() is { } shop)
            PlayLater(shop.SoundOnPurchase, PurchaseSoundDelay);
    }

    void PayDecline()
    {
        OnConfirm?.Invoke(false);
        OnGlobalConfirm?.Invoke(this, false);
        if (Pack is not { time: not 0 })
        {
            OnBuilt?.Invoke(false);
            OnGlobalBuilt?.Invoke(this, false);
        }
        Destroy();
    }
}
