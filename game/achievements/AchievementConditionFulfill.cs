namespace Vantor.Game;

/// <summary>Completes when an order of some generators is filled.</summary>
public class AchievementConditionFulfill : TutorialCondition
{
    [Category]
    public int[] categories = [];

    [Id(typeof(TaskDatabase))]
    public int[] tasks = [];

    protected override void Begin() => Tasks.OnGlobalQuestComplete += OnQuestComplete;
    protected override void End() => Tasks.OnGlobalQuestComplete -= OnQuestComplete;

    void OnQuestComplete(Tasks module, QuestInfo quest)
    {
        if (TaskDatabase.Get(quest.OwnerID) is var generator && generator != null && (categories.Contains(generator.Category) || tasks.Contains(generator.ID)))
            Complete();
    }
}
