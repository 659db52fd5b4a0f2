/*
 * Ties an upgrade to the calculator for its kind of key. Init registers the data, activation adds
 * it to the sums, deactivation takes it out and DeInit ends the registration. CCExtension takes
 * the same path with itself as the source and its own data in place of the stored one.
 */
namespace Vantor.Game;

/// <summary>An upgrade that raises a limit of the current player while it is active.</summary>
public abstract class UpgradeExtension<TKey, TData> : UpgradeData, IExtension<TKey> where TKey : class where TData : ExtensionData<TKey>, new()
{
    [Stored] TData extensionData = new();

    /// <summary>Null for the entities of other players.</summary>
    public BaseExtensionCalculator<TKey, TData> Calculator { get; private set; }

    public ExtensionData<TKey> ExtensionData
    {
        get => extensionData;
        // Must be set before Init, which registers the object held at that moment.
        set => extensionData = (TData)value;
    }

    ComponentUpgradesData Upgrades => Owner.GetData<ComponentUpgradesData>();
    ComponentUpgradesData.UpgradePack Pack => Upgrades == null ? null : Upgrades.GetUpgrade(Upgrades.IndexOf(this));

    public override void Init(EntityBase entity) => Init(entity, this);

    /// <param name="source">What answers for the data: this upgrade, or the component that holds it.</param>
    public void Init(EntityBase entity, IExtension<TKey> source)
    {
        Calculator = entity.Player.IsCurrent ? BaseExtensionCalculator<TKey, TData>.Instance : null;
        base.Init(entity);
        extensionData.Init(entity.EntityData.ID, source);
        if (Calculator != null)
            Calculator.Initialize(extensionData);
    }

    public override void DeInit(EntityBase entity)
    {
        base.DeInit(entity);
        if (Calculator != null)
            Calculator.Deinitialize(extensionData);
    }

    /// <summary>
    /// Without a pack the highest possible level is returned, so FindNearest prefers any source
    /// with a lower one.
    /// </summary>
    public int GetNeededLevel() => Pack?.NeededPlayerLevel ?? int.MaxValue;

    /// <summary>
    /// Only FailCondition counts as unmet; any other result keeps the upgrade eligible.
    /// </summary>
    public bool AdditionalConditionComplete() =>
        Upgrades != null && Upgrades.CanTakeUpgrade(Pack) != ComponentUpgradesData.CanTakeUpgradeResult.FailCondition;

    public EntityBase GetOwner() => Owner;

    public UpgradeData GetUpgradeData() => this;

    protected override void OnActivated()
    {
        if (Calculator != null)
            Calculator.Add(extensionData.GetKey(), extensionData);
    }

    protected override void OnDeactivated()
    {
        // The key is looked up again, and must be the one used at activation for Remove to find
        // the data.
        if (Calculator != null)
            Calculator.Remove(extensionData.GetKey(), extensionData);
    }
}
