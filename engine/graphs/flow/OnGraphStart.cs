namespace Vantor.Engine;

/// <summary>Starts a flow once, when its graph starts.</summary>
public sealed class OnGraphStart : FlowEventNode
{
    FlowOutput output = null!;

    public override bool IsListening => false;

    protected override void RegisterPorts() => output = FlowOutput("Out");

    protected internal override void AfterGraphStarted() => output.Call();
}
