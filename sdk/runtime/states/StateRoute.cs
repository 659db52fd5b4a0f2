namespace Vantor.SDK.States;

/// <summary>A transition to another state. It is open while all its conditions are true.</summary>
public class StateRoute
{
    public _StateCondition[] conditions = [];
    public string target = "";

    internal void Activate(State owner)
    {
        foreach (var condition in conditions)
            condition.Init(owner);
    }

    internal void Deactivate()
    {
        foreach (var condition in conditions)
            condition.DeInit();
    }

    /// <summary>Stops at the first condition that is false, because checking a condition may have side effects.</summary>
    internal bool Check() => Array.TrueForAll(conditions, condition => condition.Check());

    public override string ToString() => string.Join("; ", Array.ConvertAll(conditions, condition => condition.GetInfo()));
}
