/*
 * Watch initialises the condition, then completes at once or subscribes Complete to OnUnlocked;
 * Unwatch, which the base class calls from End, undoes both.
 */
namespace Vantor.SDK;

/// <summary>Waits until an unlock condition is met.</summary>
public class TutorialConditionOnUnlocked : TutorialConditionWatch
{
    public IUnlockCondition condition = new UnlockConditionLevel();

    protected override object Watched => condition;

    protected override void Watch()
    {
        condition.Init(Player.Current);
        if (condition.IsUnlocked(false))
            Complete();
        else
            condition.OnUnlocked += Complete;
    }

    protected override void Unwatch()
    {
        // Watch may have completed without subscribing; removing a handler that is absent does
        // nothing.
        condition.OnUnlocked -= Complete;
        condition.Unsubscribe();
    }
}
