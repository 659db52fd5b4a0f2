namespace Vantor.SDK;

/// <summary>True when the timer has run down.</summary>
public class ConditionTimerComplete : GraphCondition<ITimer>
{
    protected override bool Check() => agent.IsFinished;
}
