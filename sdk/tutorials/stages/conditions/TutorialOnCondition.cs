/*
 * Watch initialises the condition, subscribes Test and runs it once by hand, so a value that fits
 * already completes the stage without a change. Unwatch removes Test before DeInit, so nothing
 * that DeInit sets off reaches it.
 */
namespace Vantor.SDK;

/// <summary>Waits until a condition is true, or false.</summary>
public class TutorialOnCondition : TutorialConditionWatch
{
    public ICondition condition;

    [Description("the value that it waits for")]
    public bool isTrue = true;

    protected override object Watched => condition;

    protected override void Watch()
    {
        condition.Init();
        condition.OnChanged += Test;
        Test(condition);
    }

    protected override void Unwatch()
    {
        condition.OnChanged -= Test;
        condition.DeInit();
    }

    void Test(ICondition changed)
    {
        if (condition.IsTrue == isTrue)
            Complete();
    }
}
