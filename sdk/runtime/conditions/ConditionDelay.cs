namespace Vantor.SDK;

/// <summary>Follows another condition some seconds late. What has changed back by then is never noticed.</summary>
public class ConditionDelay : ConditionWrapper
{
    public float DelayTrue, DelayFalse;

    protected override void OnInit()
    {
        // A change still due from an earlier Init would undo what is read here.
        Delay.CancelCallIn(this);
        base.OnInit();
        IsTrue = Condition?.IsTrue ?? false;
    }

    protected override void ChildChanged(ICondition _child)
    {
        var newValue = _child.IsTrue;
        if (newValue == IsTrue)
            Delay.CancelCallIn(this);
        else
            Delay.CallIn(() => IsTrue = newValue, newValue ? DelayTrue : DelayFalse, this);
    }
}
