namespace Vantor.SDK;

/// <summary>A line in the list of goals for something that other stages of the act wait for. As a stage it completes at once.</summary>
public class QuestLogicCustomInfo : QuestLogic
{
    public enum CompleteConditions
    {
        /// <summary>The line is ticked when its act ends, or when the act reaches its reward.</summary>
        StageComplete = 0,

        /// <summary>The line is ticked when the act reaches this stage.</summary>
        ThisComplete = 1,
    }

    [Description("what Show does; without it the line has no such button")]
    public OnShowBase OnShow;

    [Description("the line is ticked when its act ends, or when the act reaches this stage")] public CompleteConditions CompleteCondition;

    bool isObjectiveCompleted;

    public override bool CanShow => OnShow != null;

    /// <summary>The stage is complete long before its line is.</summary>
    public override bool IsMet => isObjectiveCompleted;

    public override void Show() => OnShow?.Show();

    public bool CheckComplete() => OwnerActions == null || OwnerActions.Orders == null ? IsComplete
        : OwnerActions.Orders.Acts.IndexOf(OwnerActions) < OwnerActions.Orders.ActiveIndex;

    public void MarkComplete()
    {
        if (isObjectiveCompleted)
            return;
        isObjectiveCompleted = true;
        RaiseProgressUpdate();
    }

    protected override string Autoname() => ": " + customDescription;

    protected override void OnStart() => Complete();

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        OnShow?.Init(this);
        isObjectiveCompleted = CheckComplete();
        OnStageBegin += StageBegun;
    }

    protected override void OnQuestEnd()
    {
        base.OnQuestEnd();
        OnStageBegin -= StageBegun;
    }

    protected override void OnOwnerEnd()
    {
        base.OnOwnerEnd();
        MarkComplete();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        if (CompleteCondition == CompleteConditions.ThisComplete)
            MarkComplete();
    }

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, Language.Get(customDescription, LocalizedArgs()), customIcon, isObjectiveCompleted);

    /// <summary>A reward is paid only when all lines are ticked, and the act ends only after that.</summary>
    void StageBegun(TutorialStage stage)
    {
        if (stage is QuestActions.QuestRewardReciever && stage.Root == Root)
            MarkComplete();
    }

    public abstract class OnShowBase
    {
        public virtual void Init(QuestLogicCustomInfo owner) { }

        public abstract void Show();
    }

    public class ShowMessage : OnShowBase
    {
        public StringLocale Message = new();

        public override void Show() => Messages.Show(Message.Text, 1);
    }

    public class ShowEntity : OnShowBase
    {
        public EntityData.Reference Entity;

        public override void Show()
        {
            if (PlayerEntities.Get(Player.Active).GetEntity(Entity.Entry) is { } entity)
                GameCamera.Instance.ShowObject(entity, null, true, Vector3.Zero, true);
        }
    }
}
