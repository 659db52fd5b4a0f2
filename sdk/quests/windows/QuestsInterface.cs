namespace Vantor.SDK;

/// <summary>The window of one quest. It follows the quest from act to act, and closes when the quest is accepted, paid or over.</summary>
public class QuestsInterface : WindowBase, IQuestWindow, IViewModel
{
    public BDObject<BDQuest> Quest { get; } = new();

    QuestActionsOrder Order => Quest.Value?.Value;

    /// <summary>The scene's window for quests. Logs an error and returns null when there is none.</summary>
    public static IQuestWindow Find()
    {
        var window = GUIManager.Instance == null ? null : GUIManager.Instance.GetWindow<IQuestWindow>();
        if (window == null)
            EngineLog.Error("IQuestWindow not found!");
        return window;
    }

    public virtual void Open(QuestActionsOrder _order, bool _skip)
    {
        if (_order == null || _order.OwnerQuest == null)
            return;
        Quest.Value = new BDQuest { Value = _order };
        if (!IsOpened)
            Open();
    }

    public override void OnOpen()
    {
        QuestManager.OnQuestStage += ActBegun;
        QuestManager.OnQuestBegin += QuestBegun;
        QuestManager.OnQuestClaimed += RewardClaimed;
        QuestActionsOrder.OnQuestComplete += RunStopped;
    }

    public override void OnClose()
    {
        QuestManager.OnQuestStage -= ActBegun;
        QuestManager.OnQuestBegin -= QuestBegun;
        QuestManager.OnQuestClaimed -= RewardClaimed;
        QuestActionsOrder.OnQuestComplete -= RunStopped;
    }

    protected override void WhenDestroyed()
    {
        OnClose();
        base.WhenDestroyed();
    }

    void ActBegun(QuestActionsOrder order, QuestActions act)
    {
        if (order == Order)
            Open(order, false);
    }

    void QuestBegun(QuestActionsOrder order, bool isNew)
    {
        if (Order == order.OwnerQuest.Order)
            Close();
    }

    void RewardClaimed(QuestData quest, List<Item> rewards)
    {
        if (Order != null && Order.OwnerQuest == quest)
            Close();
    }

    void RunStopped(QuestActionsOrder order)
    {
        if (ReferenceEquals(order, Order))
            Close();
    }
}
