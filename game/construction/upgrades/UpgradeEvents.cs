/*
 * Subscribes once at the start and names each event by the entity's ObjectName and the number
 * passed, such as House_0 for the first pack.
 */
namespace Vantor.Game;

/// <summary>Reports every upgrade to the statistics.</summary>
public static class UpgradeEvents
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void SubscribeEvents() => ComponentUpgradesData.OnUpgradeRecieved +=
        static (data, level) => Statistics.SetEvent(StatEvent.UP_BOUGHT, $"{data.Entity.EntityData.ObjectName}_{level}");
}
