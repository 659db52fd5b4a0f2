namespace Vantor.Game;

public class UpgradeRenewableExtensionDescription : ExtensionDescription<RenewableItemBase, RenewableExtensionData>;
