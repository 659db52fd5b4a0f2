namespace Vantor.Game;

/// <summary>Raises the limit of a renewable item, such as energy.</summary>
public class UpgradeRenewableExtension : UpgradeExtension<RenewableItemBase, RenewableExtensionData>;
