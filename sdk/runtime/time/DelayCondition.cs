namespace Vantor.SDK;

/// <summary>Holds an action in the queue back until the clock reaches a time.</summary>
public class DelayCondition : Delay.Condition
{
    public long StartTime;

    public override bool IsValid => Clocks.time >= StartTime;

    public override void Subscribe() => Clocks.OnTick += CheckCondition;

    public override void Unsubscribe() => Clocks.OnTick -= CheckCondition;

    void CheckCondition()
    {
        if (IsValid)
            CallConditionModified();
    }
}
