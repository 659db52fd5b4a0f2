/*
 * Recalculates its storage when its entity gains an upgrade, because the formula's index changes
 * then while the set of active extensions does not.
 */
namespace Vantor.Game;

/// <summary>Enlarges a storage by a formula of its entity's upgrade level.</summary>
public class CCStorageExtension : CCExtension<PlayerItems.Storage, StorageExtensionData>
{
    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        ComponentUpgradesData.OnUpgradeRecieved += OnGotUpgraded;
    }

    public override void DeInit()
    {
        base.DeInit();
        ComponentUpgradesData.OnUpgradeRecieved -= OnGotUpgraded;
    }

    protected override UpgradeExtension<PlayerItems.Storage, StorageExtensionData> CreateUpgrade() => new UpgradeStorageExtension();

    void OnGotUpgraded(ComponentUpgradesData data, int level)
    {
        // The static event reports other entities too, and data that is not active is in no sum
        // that would need refreshing.
        if (data.Entity == Owner && Upgrade.State == UpgradeData.ActivationState.Active && Upgrade.Calculator != null)
            Upgrade.Calculator.RecalculateExtensions(extensionData.Storage);
    }
}
