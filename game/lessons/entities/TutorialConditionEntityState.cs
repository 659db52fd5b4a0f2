/*
 * Watches the state events of its targets and tests the whole list again after each one. The list
 * is kept apart from the targets, so End unsubscribes from the same entities even if the targets
 * have changed.
 */
namespace Vantor.Game;

/// <summary>Waits until the targets are in a state.</summary>
public class TutorialConditionEntityState : TutorialCondition
{
    public EntityState TargetState = EntityState.NONE;

    [Description("one target in that state is enough")]
    public bool AnyIsFine = true;

    readonly List<EntityBase> watched = [];

    protected override void Begin()
    {
        watched.AddRange(GetTargets<EntityBase>());
        foreach (var entity in watched)
            entity.OnStateChangedEvent += Check;
        // Runs after the loop, because completing may lead to End, which empties the list.
        Check(null, default);
    }

    protected override void End()
    {
        foreach (var entity in watched)
            entity.OnStateChangedEvent -= Check;
        watched.Clear();
    }

    void Check(EntityBase changed, EntityState state)
    {
        if (AnyIsFine ? watched.Exists(Matches) : watched.TrueForAll(Matches))
            Complete();
    }

    bool Matches(EntityBase entity) => entity.CurrentEntityState == TargetState;
}
