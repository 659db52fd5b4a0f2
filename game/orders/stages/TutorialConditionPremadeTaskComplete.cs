/*
 * Completes once the chosen premade order's id is among the finished ones, or immediately when no
 * such order exists.
 */
namespace Vantor.Game;

/// <summary>Waits until a premade order is done or dropped.</summary>
public class TutorialConditionPremadeTaskComplete : TutorialCondition
{
    [Id(typeof(TaskDatabase)), Description("its generator")] public int taskID = -1;
    [Description("its number there")] public int premadeID = -1;

    PremadeQuest premadeQuest;

    protected override void Begin()
    {
        var generator = TaskDatabase.Get(taskID);
        premadeQuest = generator == null ? null : generator.FindPremade(premadeID);
        if (premadeQuest == null)
        {
            EngineLog.Error("[Quest] Premade task doesn't exist. Condition skipped.", this);
            Complete();
            return;
        }
        Tasks.OnGlobalQuestComplete += Check;
        Tasks.OnGlobalQuestReject += Check;
        // An order finished earlier raises no new event, so the present state is checked too.
        Check(Tasks.Current, null);
    }

    protected override void End()
    {
        Tasks.OnGlobalQuestComplete -= Check;
        Tasks.OnGlobalQuestReject -= Check;
    }

    void Check(Tasks module, QuestInfo quest)
    {
        // Matches by id, because the played order is a copy. Cancelling also raises the reject
        // event but removes the id, so waiting continues.
        if (module.QuestIsComplete(premadeQuest))
            Complete();
    }
}
