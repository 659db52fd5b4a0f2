namespace Vantor.SDK;

/// <summary>True once a quest is complete.</summary>
public class ConditionQuestComplete : ConditionQuest
{
    [Id(typeof(QuestDatabase))]
    public int QuestId = -1;

    protected override int Quest => QuestId;

    protected override bool Test(QuestManager quests, QuestData quest) => quests.IsComplete(quest);
}
