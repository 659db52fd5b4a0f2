namespace Vantor.SDK;

/// <summary>A condition made of others.</summary>
public interface IConditionList : ICondition
{
    ICondition[] Conditions { get; }
}
