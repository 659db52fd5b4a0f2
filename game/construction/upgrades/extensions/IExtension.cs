namespace Vantor.Game;

/// <summary>An upgrade or a component that raises a limit of the player, such as the capacity of the barn.</summary>
public interface IExtension
{
    /// <summary>The player level that its next step needs, or -1 when it offers none.</summary>
    int GetNeededLevel();

    bool AdditionalConditionComplete();

    EntityBase GetOwner();

    UpgradeData GetUpgradeData();
}

/// <typeparam name="TKey">The class of what is extended.</typeparam>
public interface IExtension<TKey> : IExtension where TKey : class
{
    ExtensionData<TKey> ExtensionData { get; }
}
