namespace Vantor.SDK;

/// <summary>Chooses the modes of a view from a set of flags. Every rule that matches is applied, so a later rule overrides an earlier one.</summary>
public class CustomizableSwitcher<TState, TSwitcher> where TState : struct, Enum where TSwitcher : MultiSwitcher<TState>
{
    [Stored] TSwitcher[] switchers = [];

    public TState State { get; private set; }
    public int Count => switchers.Length;

    /// <summary>Force the first call, because a state without flags would count as unchanged.</summary>
    public void SetState(TState state, bool force)
    {
        if (!force && Equality.AreEqual(state, State))
            return;
        State = state;
        var flags = Convert.ToInt32(state);
        foreach (var rule in switchers)
            if (rule.IsMatch(flags))
                rule.Apply(force);
    }
}
