namespace Vantor.Game;

/// <summary>Waits until an order of a generator enters one of some states.</summary>
public class OnTaskState : TutorialCondition
{
    [Description("the generator")] public TaskData.Reference TaskID;
    [Description("it completes when an order enters one of these states")] public List<QuestState> States = [QuestState.Pending];

    protected override void Begin() => QuestInfo.OnStateChange += CheckState;
    protected override void End() => QuestInfo.OnStateChange -= CheckState;

    void CheckState(QuestInfo obj)
    {
        if (obj.OwnerID == TaskID.ID && States.Contains(obj.State))
            Complete();
    }
}
