namespace Vantor.SDK;

/// <summary>Lets a graph ask about a quest.</summary>
public class CheckQuestData : GraphCondition
{
    public enum CheckQuestType
    {
        IsComplete = 0,
        IsPlaying = 1,
        IsPlayingOrComplete = 2,
        IsIgnoredInCommonCount = 3,
    }

    public GraphValue<QuestData.Reference> QuestID = new();
    public GraphValue<CheckQuestType> CheckType = new();

    protected override bool Check()
    {
        var (quests, quest) = (QuestManager.Current, QuestID.Value.Entry);
        return CheckType.Value switch
        {
            CheckQuestType.IsComplete => quests.IsComplete(quest),
            CheckQuestType.IsPlaying => quests.IsPlaying(quest),
            CheckQuestType.IsPlayingOrComplete => quests.IsPlayingOrComplete(quest),
            CheckQuestType.IsIgnoredInCommonCount => quests.IsIgnoredInCommonCount(quest),
            _ => false,
        };
    }
}
