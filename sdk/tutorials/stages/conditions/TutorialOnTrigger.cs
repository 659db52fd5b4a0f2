/*
 * Watch initialises the trigger and then subscribes Complete, so what goes off before that does
 * not count; Unwatch undoes both in reverse order.
 */
namespace Vantor.SDK;

/// <summary>Waits until a trigger goes off.</summary>
public class TutorialOnTrigger : TutorialConditionWatch
{
    public IActionTrigger trigger;

    protected override object Watched => trigger;
    protected override string EmptyError => "Trigger is empty";

    protected override void Watch()
    {
        trigger.Init();
        trigger.OnTriggered += Complete;
    }

    protected override void Unwatch()
    {
        trigger.OnTriggered -= Complete;
        trigger.DeInit();
    }
}
