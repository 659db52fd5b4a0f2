/*
 * Follows one entity from lookup to repair. InitObjectives finds it and keeps it in
 * ExistingTarget, which OnStart then needs. OnStart completes at once if the entity is already
 * repaired; otherwise it listens for the repair and, when there is a price, for item changes that
 * decide IsProgressReady. Unsubscribe undoes both.
 */
namespace Vantor.Game;

/// <summary>The objective to repair an entity whose class is an <see cref="IUnlockable"/>. It is ready while the player can pay for that.</summary>
public class QuestLogicRepairEntity : QuestLogic
{
    const string NotUnlockable = "does not implement interface EntityDatabase.IUnlockable";

    public EntityData Target;

    IUnlockable ExistingTarget;
    List<Item> price;

    protected override string Autoname() => Target == null ? "" : ": " + Target.ObjectName;

    /// <summary>
    /// Null means that the setup is valid. The missing target is tested first because the second
    /// test reads it.
    /// </summary>
    public override string GetObjectivesCorrect() =>
        Target == null ? "Target is not specified" : Target.SerializedBahaviour is IUnlockable ? null : "Target " + NotUnlockable;

    public override void InitObjectives(bool _forced)
    {
        base.InitObjectives(_forced);
        var entity = FindEntity();
        ExistingTarget = entity as IUnlockable;
        if (ExistingTarget == null && Target != null)
            EngineLog.Warning($"Entity {Target.ObjectName} {(entity == null ? "not found in scene!" : NotUnlockable)}");
    }

    /// <summary>
    /// Looks the entity up afresh instead of using ExistingTarget, so one that can no longer be
    /// found counts as lost.
    /// </summary>
    public override bool ShouldAbandon() => FindEntity() is not IUnlockable;

    public override void Show()
    {
        if (ExistingTarget is IObjectGetter entity)
            GameCamera.Instance.ShowObject(Root, entity, false);
    }

    protected override void OnStart()
    {
        if (ExistingTarget.IsRepaired)
        {
            Complete();
            return;
        }
        price = ExistingTarget.GetPrice();
        // Without a price there is nothing to afford, so IsProgressReady stays as it was.
        if (price != null)
        {
            IsProgressReady = PlayerItems.Current.CanRemoveItems(price);
            PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        }
        ExistingTarget.OnRepaired += OnRepaired;
    }

    protected override void Unsubscribe()
    {
        // Removing a handler that OnStart did not add, because it ended early, does nothing.
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        ExistingTarget?.OnRepaired -= OnRepaired;
        price = null;
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() =>
        new(this, Language.Get("QuestRepairEntity", [Target.ObjectName.CapitalLocalize()]), null, Target.Icon, ExistingTarget is { IsRepaired: true });

    EntityBase FindEntity() => Target == null ? null : PlayerEntities.Current.GetEntity(Target);

    void OnItemsUpdate(int itemId, double change, SceneObject source)
    {
        // Changes to items outside the price skip the check.
        if (price != null && price.Exists(item => item.id == itemId))
            IsProgressReady = PlayerItems.Current.CanRemoveItems(price);
    }

    void OnRepaired(IUnlockable repaired) => Complete();
}
