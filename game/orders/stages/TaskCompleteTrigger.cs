namespace Vantor.Game;

/// <summary>Goes off when an order of a generator is added, completed, or rejected or cancelled.</summary>
public class TaskCompleteTrigger : ActionTrigger
{
    public enum ActionTypes
    {
        New = 0,
        Complete = 1,
        Reject = 2,
    }

    public ActionTypes ActionType = ActionTypes.Complete;
    [Description("the generator")] public TaskData.Reference TaskID;

    public bool IsTarget(QuestInfo questInfo) => questInfo.OwnerID == TaskID.ID;

    // The static events also serve a trigger that starts before the player exists.
    protected override void OnInit()
    {
        if (ActionType == ActionTypes.New)
            Tasks.OnGlobalQuestNew += OnRequiredAction;
        else if (ActionType == ActionTypes.Complete)
            Tasks.OnGlobalQuestComplete += OnRequiredAction;
        else
            Tasks.OnGlobalQuestReject += OnRequiredAction;
    }

    protected override void OnDeInit()
    {
        Tasks.OnGlobalQuestNew -= OnRequiredAction;
        Tasks.OnGlobalQuestComplete -= OnRequiredAction;
        Tasks.OnGlobalQuestReject -= OnRequiredAction;
    }

    void OnRequiredAction(Tasks module, QuestInfo obj)
    {
        if (module == Tasks.Current && IsTarget(obj))
            InvokeTrigger();
    }
}
