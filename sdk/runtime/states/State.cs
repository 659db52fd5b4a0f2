namespace Vantor.SDK.States;

/// <summary>A state of a machine. The conditions of its routes are active while the machine is in it.</summary>
public class State
{
    public string name = "";
    public StateRoute[] stateRoutes = [];

    public StateMachine Machine { get; private set; }

    internal void Activate(StateMachine machine)
    {
        Machine = machine;
        foreach (var route in stateRoutes)
            route.Activate(this);
    }

    internal void Deactivate()
    {
        foreach (var route in stateRoutes)
            route.Deactivate();
    }

    /// <summary>Takes the first route that is open: the absolute ones of the machine, then its own.</summary>
    internal void Check()
    {
        if (!Machine.AbsoluteTransition.Check() && Array.Find(stateRoutes, route => route.Check()) is { } open)
            Machine.SetState(open.target);
    }

    /// <summary>One entry for each condition, in order.</summary>
    internal JsonArray Serialize()
    {
        var result = new JsonArray();
        foreach (var route in stateRoutes)
            foreach (var condition in route.conditions)
                result.Add(condition.Serialize());
        return result;
    }

    /// <summary>Conditions without an entry stay as they are.</summary>
    internal void Deserialize(JsonArray data)
    {
        var next = 0;
        foreach (var route in stateRoutes)
            foreach (var condition in route.conditions)
                if (next < data.Count)
                    condition.Deserialize(data[next++] as JsonObject ?? []);
    }
}
