namespace Vantor.SDK;

/// <summary>
/// A Boolean value that keeps itself up to date. Its owner calls <see cref="Init"/> before reading it, and <see cref="DeInit"/> once for each Init.
/// </summary>
public interface ICondition
{
    bool IsTrue { get; }

    /// <summary>Raised after a real change only.</summary>
    event ConditionChangedDelegate OnChanged;

    void Init();
    void DeInit();
}
