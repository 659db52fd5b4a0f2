namespace Vantor.SDK;

/// <summary>An unlock condition made of others.</summary>
public interface IUnlockConditionList : IUnlockCondition
{
    IUnlockCondition[] Conditions { get; }
}
