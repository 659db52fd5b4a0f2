namespace Vantor.Game;

/// <summary>Enlarges a storage.</summary>
public class UpgradeStorageExtension : UpgradeExtension<PlayerItems.Storage, StorageExtensionData>;
