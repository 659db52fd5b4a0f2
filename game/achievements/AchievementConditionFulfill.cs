/*
 * Listens for filled orders from Begin until End, and completes when the generator found by the
 * order's OwnerID is listed by category or by ID.
 */
namespace Vantor.Game;

/// <summary>Completes when an order of some generators is filled.</summary>
public class AchievementConditionFulfill : TutorialCondition
{
    [Category]
    [Description("an order counts if its generator is of one of these categories")] public int[] categories = [];

    [Id(typeof(TaskDatabase))]
    [Description("orders of these generators count too")] public int[] tasks = [];

    protected override void Begin() => Tasks.OnGlobalQuestComplete += OnQuestComplete;
    protected override void End() => Tasks.OnGlobalQuestComplete -= OnQuestComplete;

    void OnQuestComplete(Tasks module, QuestInfo quest)
    {
        // An owner ID that finds no generator is passed over before its category is read.
        if (TaskDatabase.Get(quest.OwnerID) is var generator && generator != null && (categories.Contains(generator.Category) || tasks.Contains(generator.ID)))
            Complete();
    }
}
