namespace Vantor.SDK;

/// <summary>
/// The base of unlock conditions. Once unlocked they stay unlocked, unless they are dynamic. A subclass that starts locked clears
/// <see cref="isUnlocked"/> in its Init, subscribes to what it depends on, and calls <see cref="TryUnlock"/> when that changes.
/// </summary>
public abstract class UnlockCondition : IUnlockCondition
{
    protected bool isUnlocked;

    public event Action OnUnlocked;

    public object Owner { get; protected set; }

    /// <summary>The caller that initialised the condition. It is used only for debugging.</summary>
    public string Caller { get; internal set; } = "Use InitWithDebug to get this info";

    /// <summary>Whether the result is recomputed on every read.</summary>
    protected virtual bool IsDynamicCondition => false;

    /// <summary>Initialises it without an owner.</summary>
    public bool Init(string _caller)
    {
        Caller = _caller;
        return Init((object)null);
    }

    public virtual bool Init(object _owner)
    {
        Owner = _owner;
        return isUnlocked = true;
    }

    public virtual void Unsubscribe() => Owner = null;

    public bool IsUnlocked(bool _showLockMessage)
    {
        if (!isUnlocked || IsDynamicCondition)
            isUnlocked = CheckUnlocked(_showLockMessage);
        return isUnlocked;
    }

    /// <summary>Raises <see cref="OnUnlocked"/> if it is unlocked now.</summary>
    protected void TryUnlock()
    {
        if (IsUnlocked(false))
            OnUnlocked?.Invoke();
    }

    protected abstract bool CheckUnlocked(bool _showLockMessage);
}
