namespace Vantor.SDK;

/// <summary>An entity that the player must repair before using it.</summary>
public interface IUnlockable
{
    event Action<IUnlockable> OnRepaired;

    bool IsRepaired { get; }

    int GetUnlockLevel();

    /// <summary>What the repair costs, or null.</summary>
    List<Item> GetPrice();
}
