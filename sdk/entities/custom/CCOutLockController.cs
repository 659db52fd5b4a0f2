namespace Vantor.SDK;

/// <summary>Works with the <see cref="CCOutLock"/> of an entity. An entity without one is never locked.</summary>
public static class CCOutLockController
{
    /// <summary>Also applies the entity's state again, so that its view refreshes.</summary>
    public static bool IsLocked(this EntityBase owner, string key)
    {
        var isLocked = owner.GetCustomComponent<CCOutLock>()?.CheckLock(key) ?? false;
        owner.StateChange(owner.CurrentEntityState);
        return isLocked;
    }

    public static void AddLock(this EntityBase owner, Func<string, bool> function)
    {
        if (owner.GetCustomComponent<CCOutLock>() is { } outLock)
            outLock.IsLocked += function;
    }

    public static void RemoveLock(this EntityBase owner, Func<string, bool> function)
    {
        if (owner.GetCustomComponent<CCOutLock>() is { } outLock)
            outLock.IsLocked -= function;
    }
}
