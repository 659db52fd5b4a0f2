namespace Vantor.SDK;

/// <summary>True once a quest has begun, also after its end.</summary>
public class ConditionQuestBegin : ConditionQuest
{
    [Id(typeof(QuestDatabase))]
    public int QuestId = -1;

    protected override int Quest => QuestId;

    protected override bool Test(QuestManager quests, QuestData quest) => quests.IsPlayingOrComplete(quest);
}
