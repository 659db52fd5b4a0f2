namespace Vantor.Engine;

/// <summary>A port that runs its handler when a flow arrives.</summary>
public sealed class FlowInput(string name, Action<Flow> handler) : Port(name, PortDirection.Input, typeof(Flow), true)
{
    internal Action<Flow> Handler { get; } = handler;
}
