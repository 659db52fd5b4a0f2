namespace Vantor.Engine;

/// <summary>A condition about a component. It is false when there is none.</summary>
public abstract class GraphCondition<TAgent> : GraphCondition where TAgent : class
{
    TAgent found = null!;

    protected TAgent agent => found;

    private protected override bool FindAgent() => TryFindAgent(out found);
}
