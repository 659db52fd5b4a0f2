namespace Vantor.Game;

/// <summary>A part of a delivery building's view that listens to the game for as long as the view shows the building.</summary>
public abstract class DeliveryViewBase : SceneComponent, IEntityView
{
    protected EntityDelivery owner { get; private set; }

    public virtual void Init(EntityBase _base, EntityData _data)
    {
        Release();
        owner = _base as EntityDelivery;
        if (owner != null)
            Subscribe();
    }

    public virtual void DeInit(EntityBase _base, EntityData _data) => Release();

    protected abstract void Subscribe();
    protected abstract void Unsubscribe();

    protected override void WhenDestroyed() => Release();

    void Release()
    {
        // The building may be destroyed already.
        if (ReferenceEquals(owner, null))
            return;
        Unsubscribe();
        Delay.RemoveQueue(this);
        owner = null;
    }
}
