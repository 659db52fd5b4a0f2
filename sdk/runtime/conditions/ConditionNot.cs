namespace Vantor.SDK;

/// <summary>True when the other condition is false.</summary>
public class ConditionNot : ConditionWrapper
{
    protected override void OnInit()
    {
        base.OnInit();
        if (Condition != null)
            ChildChanged(Condition);
    }

    protected override void ChildChanged(ICondition _child) => IsTrue = !_child.IsTrue;
}
