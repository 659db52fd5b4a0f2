namespace Vantor.SDK;

/// <summary>What a view needs to know of a quest.</summary>
public interface IBDQuest
{
    Sprite Icon { get; }
    string Title { get; }
    string Description { get; }
    SceneObject QuestGiver { get; }
    QuestHintState State { get; }
    int Priority => 0;

    IEnumerable<Item> GetRewards();
    IEnumerable<IQuestObjective> GetObjectives();
}
