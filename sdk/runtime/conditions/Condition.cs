namespace Vantor.SDK;

/// <summary>
/// The base of all conditions. A subclass subscribes in <see cref="OnInit"/>, sets <see cref="IsTrue"/> whenever the value changes, and unsubscribes
/// in <see cref="OnDeInit"/>. After that the value stays as it was.
/// </summary>
public abstract class Condition : ICondition
{
    bool isTrue;

    public event ConditionChangedDelegate OnChanged;

    public bool IsTrue
    {
        get => isTrue;
        protected set
        {
            if (isTrue == value)
                return;
            isTrue = value;
            OnChanged?.Invoke(this);
        }
    }

    /// <summary>Raises <see cref="OnChanged"/> once when the value is true now, or was before.</summary>
    public void Init()
    {
        var wasTrue = isTrue;
        isTrue = false;
        OnInit();
        if (wasTrue && !isTrue)
            OnChanged?.Invoke(this);
    }

    public void DeInit() => OnDeInit();

    protected abstract void OnInit();
    protected abstract void OnDeInit();
}
