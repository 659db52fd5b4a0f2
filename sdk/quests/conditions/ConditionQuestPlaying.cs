namespace Vantor.SDK;

/// <summary>True while a quest runs.</summary>
public class ConditionQuestPlaying : ConditionQuest
{
    [Id(typeof(QuestDatabase))]
    public int QuestId = -1;

    protected override int Quest => QuestId;

    protected override bool Test(QuestManager quests, QuestData quest) => quests.IsPlaying(quest);
}
