namespace Vantor.Game;

/// <summary>The objective to repair an entity of a type, whichever of the two repair components it has.</summary>
public class QuestLogicRepairEntitySecond : QuestLogic
{
    public EntityData Target;

    ComponentRepairableData ExistingTarget;
    CCRepairable CCExistingTarget;
    EntityBase ent;

    public override ITimer Work => BuildingWork.Of(ent);

    bool IsRepaired => ExistingTarget is { IsRepaired: true } || CCExistingTarget is { isRepaired: true };

    protected override string Autoname() => Target == null ? "" : ": " + Target.ObjectName;

    public override string GetObjectivesCorrect()
    {
        if (Target == null)
            return "Target is not specified";
        var isRuin = Target.SerializedBahaviour is IUnlockable || Target.GetData<IRepairData>() is { IsRepairable: true }
            || Target.GetCustomComponent<CCRepairable>() != null;
        return isRuin ? null : "Target does not implement interface EntityDatabase.IUnlockable";
    }

    public override void InitObjectives(bool _forced)
    {
        base.InitObjectives(_forced);
        ent = PlayerEntities.Current.GetEntity(Target);
        ExistingTarget = ent == null ? null : ent.GetData<ComponentRepairableData>();
        CCExistingTarget = ent.GetCustomComponent<CCRepairable>();
        if (ExistingTarget == null && CCExistingTarget == null)
            EngineLog.Warning($"Entity {(Target == null ? "null" : Target.ObjectName)} does not contain ComponentRepairableData!", this);
    }

    public override void Show()
    {
        if (ent != null)
            GameCamera.Instance.ShowObject(Root, ent);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        StopListening();
        if (IsRepaired)
            return;
        ComponentRepairable.OnRepaired += CheckRepaired;
        CCRepairableController.OnRepairComplete += CheckRepaired;
    }

    protected override void OnStart()
    {
        if (IsRepaired)
            Complete();
    }

    protected override void Unsubscribe()
    {
        StopListening();
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() =>
        Target == null ? null : new(this, Language.Get("QuestRepairEntity", [Target.ObjectName.CapitalLocalize()]), Target.Icon, IsRepaired);

    void StopListening()
    {
        ComponentRepairable.OnRepaired -= CheckRepaired;
        CCRepairableController.OnRepairComplete -= CheckRepaired;
    }

    void CheckRepaired(EntityBase entity)
    {
        if (entity.EntityData != Target)
            return;
        RaiseProgressUpdate();
        Complete();
    }
}
