namespace Vantor.SDK;

/// <summary>Base of the descriptions of one class of conditions.</summary>
public abstract class ConditionDescription<T> : IConditionDescription where T : class, ICondition
{
    public Type ConditionType => typeof(T);

    public abstract string GetDescription(T _condition);
    public abstract bool CanShow(T _condition);
    public abstract void Show(T _condition);

    string IConditionDescription.GetDescription(ICondition _condition) => _condition is T typed ? GetDescription(typed) : null;

    bool IConditionDescription.CanShow(ICondition _condition) => _condition is T typed && CanShow(typed);

    void IConditionDescription.Show(ICondition _condition)
    {
        if (_condition is T typed)
            Show(typed);
    }
}
