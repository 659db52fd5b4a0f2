/*
 * Listens to EntityBase.OnEntityDestroy and completes when it names a target, unless the entities
 * are just being cleared. If no target exists at the start, it completes at once.
 */
namespace Vantor.Game;

/// <summary>Waits until one of the targets is destroyed.</summary>
public class TutorialConditionEntityDestroyed : TutorialCondition
{
    protected override void Begin()
    {
        EntityBase.OnEntityDestroy += Check;
        if (!Targets.Exists(StageTargets.Exists))
            Complete();
    }

    protected override void End() => EntityBase.OnEntityDestroy -= Check;

    void Check(EntityBase entity, bool isClearing)
    {
        if (!isClearing && Targets.Contains(entity))
            Complete();
    }
}
