namespace Vantor.Game;

/// <summary>A window that shows one delivery building. It listens to the game while it is open, and closes when the building is destroyed.</summary>
public abstract class DeliveryWindowBase : EntityWindowBase
{
    /// <summary>The building for which the window was last opened.</summary>
    public EntityDelivery Building { get; private set; }

    public override bool TryOpen(EntityBase entity) => entity is EntityDelivery;

    public override void OnOpen()
    {
        Building = (EntityDelivery)currentEntity;
        Building.OnThisEntityDestroy += OnBuildingDestroyed;
        Subscribe();
        if (AnnouncesEntity)
            base.OnOpen();
    }

    public override void OnClose()
    {
        Release();
        base.OnClose();
    }

    /// <summary>Whether opening raises <see cref="EntityWindowBase.OnOpenTarget"/>.</summary>
    protected virtual bool AnnouncesEntity => true;

    protected abstract void Subscribe();
    protected abstract void Unsubscribe();

    protected void CloseFor(EntityDelivery building)
    {
        if (building == Building)
            Close();
    }

    /// <summary>Runs the action in the next frame if the window is still open. A later call replaces it.</summary>
    protected void Post(Action action) => Delay.CallIn(action, 0f, this);

    protected override void WhenDestroyed()
    {
        Release();
        base.WhenDestroyed();
    }

    void OnBuildingDestroyed(bool isClearing) => Close(true);

    void Release()
    {
        if (ReferenceEquals(Building, null))
            return;
        Building.OnThisEntityDestroy -= OnBuildingDestroyed;
        Unsubscribe();
        Delay.CancelCallIn(this);
    }
}
