namespace Vantor.SDK;

/// <summary>Describes what a condition of one class still requires, and guides the player there.</summary>
public interface IConditionDescription
{
    /// <summary>The class of the conditions that it describes.</summary>
    Type ConditionType { get; }

    /// <summary>Null when there is nothing to say.</summary>
    string GetDescription(ICondition _condition);

    bool CanShow(ICondition _condition);
    void Show(ICondition _condition);
}
