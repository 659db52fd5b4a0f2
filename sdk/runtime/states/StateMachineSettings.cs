namespace Vantor.SDK.States;

/// <summary>The states of a machine and the routes between them, as designer data.</summary>
public class StateMachineSettings : DataAsset
{
    [Stored, Description("whether machines save and restore their state")] bool useSerialization = true;
    [Stored] State[] states = [];
    [Stored, Description("an absolute route may enter the current state again")] bool absRouteReactivateState;
    [Stored, Description("the routes that are open in every state")] StateRoute[] absoluteRoutes = [];

    /// <summary>Whether machines save and restore their state.</summary>
    public bool UsingSerialization => useSerialization;

    /// <summary>Whether an absolute route may re-enter the current state.</summary>
    public bool AbsRouteReactivateState => absRouteReactivateState;

    /// <summary>Returns new copies of the states for one machine, by name. Duplicate names are rejected.</summary>
    public Dictionary<string, State> GetStates()
    {
        var result = new Dictionary<string, State>();
        foreach (var state in StoredFields.Copy(states))
            result.Add(state.name, state);
        return result;
    }

    /// <summary>New copies, for one machine, of the routes that are open in every state.</summary>
    public StateRoute[] GetAbsoluteRoutes() => StoredFields.Copy(absoluteRoutes);

    public StateMachineSettings Clone() => Clone(this);
}
