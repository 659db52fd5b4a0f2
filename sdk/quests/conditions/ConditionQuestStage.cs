namespace Vantor.SDK;

/// <summary>True once a quest has reached one of its acts, also after its end.</summary>
public class ConditionQuestStage : ConditionQuest
{
    [Id(typeof(QuestDatabase))]
    public int QuestID = -1;

    [Description("the position of the act, from 0")]
    public int StageIndex = 1;

    protected override int Quest => QuestID;

    protected override bool Test(QuestManager quests, QuestData quest) => quests.HasReached(quest, StageIndex);
}
