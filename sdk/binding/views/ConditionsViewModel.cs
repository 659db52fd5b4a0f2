/*
 * Follows the conditions of its entries while enabled and publishes the winning value in Index.
 * Enabling initialises and subscribes to them, an event from one evaluates the list again from the
 * top, and disabling undoes both steps.
 */
namespace Vantor.SDK;

/// <summary>
/// Offers the value of the first condition that is true, or -1:
/// `ConditionsViewModel: { Indexes: [ { Condition: !ConditionLevel { level: 5 }, Value: 1 }, { Value: 0 } ] }`.
/// </summary>
public class ConditionsViewModel : SceneComponent, IViewModel
{
    [Description("the first entry whose condition is true gives the value")] public ConditionalIndex[] Indexes = [];

    public BDNumber Index { get; } = new(-1);

    public class ConditionalIndex
    {
        [Description("none is always true")]
        public ICondition Condition;
        public int Value;
    }

    /// <summary>
    /// Order is priority. With the entries (false, 1) and (no condition, 0) the result is 0, and
    /// entries after one without a condition are never reached.
    /// </summary>
    public int GetActiveIndex()
    {
        foreach (var index in Indexes)
            if (index.Condition == null || index.Condition.IsTrue)
                return index.Value;
        return -1;
    }

    protected override void WhenEnabled()
    {
        for (var i = Indexes.Length - 1; i >= 0; i--)
            if (Indexes[i].Condition is { } condition)
            {
                condition.Init();
                condition.OnChanged += UpdateActiveIndex;
            }
        // Sets the starting value without waiting for a first event.
        UpdateActiveIndex(null);
    }

    protected override void WhenDisabled()
    {
        for (var i = Indexes.Length - 1; i >= 0; i--)
            if (Indexes[i].Condition is { } condition)
            {
                // Detached first, so an event raised during DeInit cannot change Index.
                condition.OnChanged -= UpdateActiveIndex;
                condition.DeInit();
            }
    }

    void UpdateActiveIndex(ICondition _) => Index.Value = GetActiveIndex();
}
