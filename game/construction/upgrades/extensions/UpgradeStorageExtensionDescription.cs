namespace Vantor.Game;

public class UpgradeStorageExtensionDescription : ExtensionDescription<PlayerItems.Storage, StorageExtensionData>;
