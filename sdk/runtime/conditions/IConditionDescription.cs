namespace Vantor.SDK;

/// <summary>Tells the player what a condition of one class still asks for, and leads there.</summary>
public interface IConditionDescription
{
    /// <summary>The class of the conditions that it describes.</summary>
    Type ConditionType { get; }

    /// <summary>Null when there is nothing to say.</summary>
    string GetDescription(ICondition _condition);

    bool CanShow(ICondition _condition);
    void Show(ICondition _condition);
}
