/*
 * Listens for completions announced after it begins, so earlier or silent ones do not count.
 */
namespace Vantor.Game;

/// <summary>Waits for the next completed order.</summary>
public class TutorialConditionTaskComplete : TutorialCondition
{
    [Id(typeof(TaskDatabase)), Description("its generator; left out, any")] public int TaskID = -1;

    protected override void Begin() => Tasks.OnGlobalQuestComplete += OnQuestComplete;
    protected override void End() => Tasks.OnGlobalQuestComplete -= OnQuestComplete;

    void OnQuestComplete(Tasks module, QuestInfo quest)
    {
        // With TaskID 4, an order whose OwnerID is 7 is ignored; -1 accepts both.
        if (TaskID < 0 || quest.OwnerID == TaskID)
            Complete();
    }
}
