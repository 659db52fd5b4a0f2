namespace Vantor.Engine;

/// <summary>A transition from one state to another, taken when all its conditions hold.</summary>
sealed class AnimTransition(AnimState to, AnimCondition[] conditions)
{
    public AnimState To { get; } = to;

    /// <summary>Consumes the triggers that the transition needs if it is taken.</summary>
    public bool Take(AnimParameter[] parameters, float[] values, bool ended)
    {
        foreach (var one in conditions)
            if (!one.Holds(values, ended))
                return false;
        foreach (var one in conditions)
            one.Take(parameters, values);
        return true;
    }

    /// <summary>Whether the transition may restart the state that is already running, as a trigger does.</summary>
    public bool Restarts(AnimParameter[] parameters)
    {
        foreach (var one in conditions)
            if (one.IsTrigger(parameters))
                return true;
        return false;
    }
}
