/*
 * Finds the daily targets when the mark is initialised and tells the base class which items are
 * wanted. It refreshes on each global task update until it is deinitialised.
 */
namespace Vantor.Game;

/// <summary>Marks a piece that an open daily target asks for.</summary>
public class UIDailyTargetTick : UIWantedElementMark
{
    EntityDailyTargets entityDailyTargets;

    /// <summary>
    /// Without the building, no item is wanted.
    /// </summary>
    protected override bool IsWanted(ItemData item) =>
        entityDailyTargets != null && entityDailyTargets.Quests.Exists(quest => !quest.IsComplete && quest.Tasks[0].Data == item);

    protected override void OnInitialize()
    {
        if (entityDailyTargets == null)
            entityDailyTargets = EntityDailyTargets.Current;
        Tasks.OnGlobalUpdate += OnTasksChanged;
        base.OnInitialize();
    }

    protected override void OnDeInitialize()
    {
        Tasks.OnGlobalUpdate -= OnTasksChanged;
        base.OnDeInitialize();
    }

    void OnTasksChanged(Tasks module) => Refresh();
}
