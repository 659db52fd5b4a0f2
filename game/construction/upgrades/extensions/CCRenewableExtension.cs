namespace Vantor.Game;

/// <summary>Raises the limit of a renewable item while its entity stands.</summary>
public class CCRenewableExtension : CCExtension<RenewableItemBase, RenewableExtensionData>
{
    protected override UpgradeExtension<RenewableItemBase, RenewableExtensionData> CreateUpgrade() => new UpgradeRenewableExtension();
}
