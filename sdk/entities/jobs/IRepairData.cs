namespace Vantor.SDK;

/// <summary>The component data of an entity that may stand broken until the player repairs it.</summary>
public interface IRepairData
{
    bool IsRepairable { get; }
    bool IsRepaired { get; }

    /// <summary>The player level that the repair requires.</summary>
    int UnlockLevel { get; }
}
