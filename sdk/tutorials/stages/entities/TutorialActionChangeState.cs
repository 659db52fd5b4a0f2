/*
 * Begin writes NewState to each target that is an EntityBase and completes in the same call, so
 * the list does not wait for anything the change sets off.
 */
namespace Vantor.SDK;

/// <summary>Sets the state of the entity targets.</summary>
public class TutorialActionChangeState : TutorialAction
{
    public EntityState NewState;

    protected override void Begin()
    {
        foreach (var entity in GetTargets<EntityBase>())
            entity.CurrentEntityState = NewState;
        Complete();
    }

    protected override string Autoname() => ": " + NewState;
}
