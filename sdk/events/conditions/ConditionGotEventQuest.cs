/*
 * Asks QuestLogicEvent for an open objective of the event, and asks again whenever a quest begins,
 * changes stage or completes, or an objective is marked complete.
 */
namespace Vantor.SDK;

/// <summary>True while an event has an open objective.</summary>
public class ConditionGotEventQuest : Condition
{
    public EventReference eventRef = new();

    [Description("only objectives with this tag count; empty accepts all")]
    public string requiredTag = "";

    protected override void OnInit()
    {
        Evaluate();
        QuestManager.OnQuestBegin += OnQuestBegin;
        QuestManager.OnQuestStage += OnQuestStage;
        QuestManager.OnQuestComplete += OnQuestComplete;
        // An objective can be marked complete while its quest stays in the same stage, which the
        // quest events alone would not show.
        QuestLogicEvent.OnMarkedComplete += Evaluate;
    }

    protected override void OnDeInit()
    {
        QuestManager.OnQuestBegin -= OnQuestBegin;
        QuestManager.OnQuestStage -= OnQuestStage;
        QuestManager.OnQuestComplete -= OnQuestComplete;
        QuestLogicEvent.OnMarkedComplete -= Evaluate;
    }

    void OnQuestBegin(QuestActionsOrder order, bool isFirst) => Evaluate();

    void OnQuestStage(QuestActionsOrder order, QuestActions act) => Evaluate();

    void OnQuestComplete(QuestActionsOrder order) => Evaluate();

    /// <summary>
    /// FindActive already leaves out objectives that are complete, and finds nothing while the
    /// event does not exist, so the result is then false. The test adds the mark and the tag, which
    /// must match exactly.
    /// </summary>
    void Evaluate() => IsTrue = QuestLogicEvent.FindActive(eventRef.Board,
        objective => !objective.IsMarkedComplete && (string.IsNullOrEmpty(requiredTag) || objective.QuestTag == requiredTag)) != null;

    public class Description : ConditionEventDescription<ConditionGotEventQuest>
    {
        public override IBlackboardReference GetReference(ConditionGotEventQuest condition) => condition.eventRef;
    }
}
