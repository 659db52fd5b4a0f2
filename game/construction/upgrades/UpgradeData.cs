using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>The base of all kinds of upgrades. An upgrade only moves forward: once it was switched off, it never comes back.</summary>
public abstract class UpgradeData
{
    public enum ActivationState : byte
    {
        Inactive = 0,
        Active = 1,
        Deactivated = 2,
    }

    /// <summary>Raised after every activation, also during a load.</summary>
    public static event Action<EntityBase, UpgradeData> OnUpgradeActivated;

    public ActivationState State { get; private set; }
    public EntityBase Owner { get; private set; }

    public virtual void Init(EntityBase entity) => Owner = entity;

    public virtual void DeInit(EntityBase entity) { }

    public void Activate(EntityBase entity)
    {
        if (State != ActivationState.Inactive || Owner == null)
            return;
        State = ActivationState.Active;
        OnActivated();
        OnUpgradeActivated?.Invoke(entity, this);
    }

    public void Deactivate()
    {
        if (State != ActivationState.Active)
            return;
        State = ActivationState.Deactivated;
        OnDeactivated();
    }

    /// <summary>Marks it as switched off without taking any effect back.</summary>
    public void InitDeactivatedState() => State = ActivationState.Deactivated;

    /// <summary>Returns null when the owner's settings name no description class for this kind.</summary>
    public Description GetDescription()
    {
        var settings = Owner == null ? null : Owner.GetSettings<ComponentUpgradesSettings>();
        var type = settings == null ? null : settings.DescriptionMaps.Find(map => map.UpgradeType?.Type == GetType())?.DescriptionType?.Type;
        return type == null ? null : ((UpgradeDescription)Activator.CreateInstance(type)).GetDescription(this);
    }

    protected abstract void OnActivated();

    /// <summary>Takes back exactly what <see cref="OnActivated"/> did.</summary>
    protected abstract void OnDeactivated();
}
