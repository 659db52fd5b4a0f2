namespace Vantor.SDK;

/// <summary>
/// Invokes delegates that may be null: directly, with each handler's exceptions caught, or combining the handlers' results.
/// </summary>
public static class ExGenericDelegates
{
    /// <summary>How the results of several handlers are combined.</summary>
    public enum FuncMode
    {
        Any = 0,
        All = 1,
    }

    public static void Execute(this Action _action) => _action?.Invoke();

    public static void Execute<T1>(this Action<T1> _action, T1 _a1) => _action?.Invoke(_a1);

    public static void Execute<T1, T2>(this Action<T1, T2> _action, T1 _a1, T2 _a2) => _action?.Invoke(_a1, _a2);

    public static void Execute<T1, T2, T3>(this Action<T1, T2, T3> _action, T1 _a1, T2 _a2, T3 _a3) =>
        _action?.Invoke(_a1, _a2, _a3);

    public static void Execute<T1, T2, T3, T4>(this Action<T1, T2, T3, T4> _action, T1 _a1, T2 _a2, T3 _a3, T4 _a4) =>
        _action?.Invoke(_a1, _a2, _a3, _a4);

    /// <summary>Calls every handler, even after one has thrown. Returns the error messages, or null.</summary>
    public static string TryExecute(this Action _action) => TryAll(_action, 0, 0, static (handler, _, _) => handler());

    public static string TryExecute<T1>(this Action<T1> _action, T1 _a1) =>
        TryAll(_action, _a1, 0, static (handler, a1, _) => handler(a1));

    public static string TryExecute<T1, T2>(this Action<T1, T2> _action, T1 _a1, T2 _a2) =>
        TryAll(_action, _a1, _a2, static (handler, a1, a2) => handler(a1, a2));

    /// <summary>Calls every handler, even when the result is already certain.</summary>
    public static bool Execute(this Func<bool> _func, FuncMode _mode = FuncMode.Any, bool _onNull = false)
    {
        var votes = new Votes(_mode);
        foreach (var handler in Delegate.EnumerateInvocationList(_func))
            votes.Add(handler());
        return votes.Result(_onNull);
    }

    public static bool Execute<T1>(this Func<T1, bool> _func, T1 _val1, FuncMode _mode = FuncMode.Any, bool _onNull = false)
    {
        var votes = new Votes(_mode);
        foreach (var handler in Delegate.EnumerateInvocationList(_func))
            votes.Add(handler(_val1));
        return votes.Result(_onNull);
    }

    public static bool Execute<T1, T2>(this Func<T1, T2, bool> _func, T1 _val1, T2 _val2, FuncMode _mode = FuncMode.Any,
        bool _onNull = false)
    {
        var votes = new Votes(_mode);
        foreach (var handler in Delegate.EnumerateInvocationList(_func))
            votes.Add(handler(_val1, _val2));
        return votes.Result(_onNull);
    }

    public static bool Execute<T1, T2, T3>(this Func<T1, T2, T3, bool> _func, T1 _val1, T2 _val2, T3 _val3,
        FuncMode _mode = FuncMode.Any, bool _onNull = false)
    {
        var votes = new Votes(_mode);
        foreach (var handler in Delegate.EnumerateInvocationList(_func))
            votes.Add(handler(_val1, _val2, _val3));
        return votes.Result(_onNull);
    }

    public static bool Execute<T1, T2, T3, T4>(this Func<T1, T2, T3, T4, bool> _func, T1 _val1, T2 _val2, T3 _val3, T4 _val4,
        FuncMode _mode = FuncMode.Any, bool _onNull = false)
    {
        var votes = new Votes(_mode);
        foreach (var handler in Delegate.EnumerateInvocationList(_func))
            votes.Add(handler(_val1, _val2, _val3, _val4));
        return votes.Result(_onNull);
    }

    static string TryAll<TAction, T1, T2>(TAction action, T1 a1, T2 a2, Action<TAction, T1, T2> call) where TAction : Delegate
    {
        string failures = null;
        foreach (var handler in Delegate.EnumerateInvocationList(action))
        {
            try
            {
                call(handler, a1, a2);
            }
            catch (Exception e)
            {
                failures = failures == null ? e.ToString() : failures + "\n" + e;
            }
        }
        return failures;
    }

    struct Votes(FuncMode mode)
    {
        int yes, no;

        public void Add(bool answer)
        {
            if (answer)
                yes++;
            else
                no++;
        }

        public readonly bool Result(bool onNull) =>
            yes + no == 0 ? onNull : mode == FuncMode.Any ? yes > 0 : no == 0;
    }
}
