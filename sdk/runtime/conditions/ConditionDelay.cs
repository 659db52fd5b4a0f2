namespace Vantor.SDK;

/// <summary>Follows another condition with a delay in seconds. A change that is reverted within the delay is ignored.</summary>
public class ConditionDelay : ConditionWrapper
{
    [Description("seconds before it becomes true")] public float DelayTrue;
    [Description("seconds before it becomes false")] public float DelayFalse;

    protected override void OnInit()
    {
        // A pending change from an earlier Init would overwrite the value read here.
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
