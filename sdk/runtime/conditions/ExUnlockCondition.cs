namespace Vantor.SDK;

/// <summary>Initialises unlock conditions and records the caller.</summary>
public static class ExUnlockCondition
{
    public static bool InitWithDebug(this IUnlockCondition _condition, string _caller) => InitWithDebug(_condition, null, _caller);

    public static bool InitWithDebug(this IUnlockCondition _condition, object _owner, string _caller)
    {
        Note(_condition, _caller);
        return _condition.Init(_owner);
    }

    public static bool InitWithDebug<T>(this IUnlockCondition<T> _condition, T _owner, string _caller)
    {
        Note(_condition, _caller);
        return _condition.Init(_owner);
    }

    static void Note(object condition, string caller)
    {
        if (condition is UnlockCondition noted)
            noted.Caller = caller;
    }
}
