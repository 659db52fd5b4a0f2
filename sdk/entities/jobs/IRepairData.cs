namespace Vantor.SDK;

/// <summary>The component data of an entity that may stand broken until the player repairs it.</summary>
public interface IRepairData
{
    bool IsRepairable { get; }
    bool IsRepaired { get; }

    /// <summary>The player level that the repair requires.</summary>
    int UnlockLevel { get; }

    /// <summary>The entity's repair data, or null.</summary>
    static IRepairData Of(EntityBase entity)
    {
        foreach (var data in entity.GetData())
            if (data is IRepairData repair)
                return repair;
        return null;
    }
}
