namespace Vantor.Engine;

/// <summary>An action that works on a component. It fails when there is none.</summary>
public abstract class GraphAction<TAgent> : GraphAction where TAgent : class
{
    TAgent found = null!;

    protected TAgent agent => found;

    private protected override bool FindAgent() => TryFindAgent(out found);
}
