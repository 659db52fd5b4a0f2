namespace Vantor.Game;

/// <summary>Counts the completed orders of one generator towards a lootbox.</summary>
public class LootboxTaskCounter(CCLootboxForTasksCompletion.LootboxTask row)
{
    public int TaskId { get; } = row.TaskId;
    public int LootboxId { get; } = row.LootboxId;
    public byte TasksToOpen { get; } = row.TasksToOpen;
    public byte TasksCurrent { get; set; }

    public bool IsReady => TasksCurrent >= TasksToOpen;
}
