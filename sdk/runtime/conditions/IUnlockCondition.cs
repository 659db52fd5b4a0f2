namespace Vantor.SDK;

/// <summary>Whether something is unlocked for its owner.</summary>
public interface IUnlockCondition
{
    /// <summary>Binds it to its owner and returns whether it is unlocked now.</summary>
    bool Init(object _obj);

    void Unsubscribe();

    event Action OnUnlocked;

    /// <summary>Returns whether it is unlocked. With the flag set, a message tells the player why it is still locked.</summary>
    bool IsUnlocked(bool _showLockMessage);
}

/// <summary>An unlock condition for owners of one type.</summary>
public interface IUnlockCondition<T>
{
    bool Init(T _obj);
}
