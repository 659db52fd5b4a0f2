namespace Vantor.Game;

/// <summary>Keeps a character beside a delivery building for as long as its vehicle is there.</summary>
public class DriverViewController : DeliveryViewBase
{
    const string Puff = "Puff";

    [Flags]
    public enum CreateEvent : byte
    {
        None = 0,
        OnUnload = 1,
        OnReturn = 2,
        All = 255,
    }

    [Stored, Id(typeof(EntityDatabase)), Description("the character's type")] int driver = -1;
    [Stored, Description("where the character stands, from this object")] Vector3 driverOffset = new(0, 0, 4);
    [Stored, Description("a cargo transport")] SceneComponent _vehicle;
    [Stored, Description("when the character appears")] CreateEvent createEvent = CreateEvent.OnUnload;
    [Stored, Description("the seconds after that, rounded up")] float spawnDelay;
    [Stored, Description("the trigger that the character's animator gets when a video has doubled a reward")] string adsEffects = "";
    [Stored, Description("the character is there even while the building is broken")] bool ignoreRepairing = true;
    [Stored, Description("the character is there even while no order is open")] bool visibleWithoutRequests;

    public EntityData DriverData => EntityDatabase.Get(driver);
    public EntityBase Driver { get; private set; }

    ICargoTransport vehicle => (ICargoTransport)_vehicle;
    Vector3 DriverPosition => Transform.Position + driverOffset;

    public bool IsDriverShouldBeVisible() => (Driver != null && Driver.CurrentEntityState is EntityState.IDLE or EntityState.STATIC)
        || ((ignoreRepairing || !owner.NeedsRepair) && (visibleWithoutRequests || owner.IsWaitRequests) && !vehicle.IsMoving && !IsVehicleOut);

    // Between its way out and its way home the vehicle stands still, out of sight.
    bool IsVehicleOut => owner.IsTimerInProgress && !owner.IsParkedEarly;

    protected override void Subscribe()
    {
        if (createEvent.HasFlag(CreateEvent.OnUnload))
            vehicle.OnUnload += CreateDriver;
        if (createEvent.HasFlag(CreateEvent.OnReturn))
            vehicle.OnReturn += CreateDriver;
        vehicle.OnLoad += DestroyDriver;
        owner.OnRepaired += OnRepaired;
        DeliveryController.OnGetAdsBonus += PlayAdsEffect;
        EntityBase.OnEntityCreate += SaveDriver;
        EntityBase.OnEntityDestroy += RemoveDriver;
        if (DriverData != null)
            SaveDriver(owner.Controller.GetEntity(DriverData));
        if (IsDriverShouldBeVisible())
            CreateDriver();
        else
            DestroyDriver();
    }

    protected override void Unsubscribe()
    {
        vehicle.OnUnload -= CreateDriver;
        vehicle.OnReturn -= CreateDriver;
        vehicle.OnLoad -= DestroyDriver;
        owner.OnRepaired -= OnRepaired;
        DeliveryController.OnGetAdsBonus -= PlayAdsEffect;
        EntityBase.OnEntityCreate -= SaveDriver;
        EntityBase.OnEntityDestroy -= RemoveDriver;
        RemoveDriver(Driver, false);
    }

    void OnRepaired(EntityDelivery building) => CreateDriver();

    void SaveDriver(EntityBase entity)
    {
        if (entity == null || Driver != null || entity.EntityData != DriverData)
            return;
        Driver = entity;
        Driver.OnThisVisibilityConfirm += ConfirmVisibility;
        Driver.OnStateChangedEvent += OnDriverStateChanged;
    }

    void RemoveDriver(EntityBase entity, bool isClearing)
    {
        if (ReferenceEquals(entity, null) || !ReferenceEquals(entity, Driver))
            return;
        Driver.OnThisVisibilityConfirm -= ConfirmVisibility;
        Driver.OnStateChangedEvent -= OnDriverStateChanged;
        Driver = null;
    }

    bool ConfirmVisibility(EntityBase entity) => IsDriverShouldBeVisible();

    void OnDriverStateChanged(EntityBase entity, EntityState state)
    {
        if (IsDriverShouldBeVisible())
            Driver.ViewObjectCreate();
        else
            Driver.ViewObjectDestroy();
    }

    // Even without a delay it goes through the queue, because no entity may be created while the store shows its entities.
    void CreateDriver() => DeliveryController.Schedule(ShowDriver, this, Clocks.time + (long)Math.Ceiling(Math.Max(0, spawnDelay)));

    void ShowDriver()
    {
        if (DriverData == null || !IsDriverShouldBeVisible() || (Driver != null && Driver.ViewObject != null))
            return;
        if (Driver == null)
            SaveDriver(EntityBase.Create(DriverData, DriverPosition, controller: owner.Controller));
        Driver.ViewObjectCreate(DriverPosition);
        if (Driver is EntityNPC npc)
            npc.PlayHello();
        Effects.Play(DriverPosition, Puff);
    }

    void DestroyDriver()
    {
        Delay.RemoveQueue(this);
        if (Driver == null || Driver.ViewObject == null)
            return;
        Effects.Play(Driver.Position, Puff);
        Driver.ViewObjectDestroy();
    }

    void PlayAdsEffect(EntityDelivery building)
    {
        if (building != owner || Driver == null || Driver.GetData<ComponentAnimatorData>() is not { } animator)
            return;
        ShowDriver();
        if (Driver is EntityNPC npc)
            npc.StopMoving();
        GameCamera.Instance.Show(Driver.Position);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Close);
        animator.SetTrigger(adsEffects);
    }
}
