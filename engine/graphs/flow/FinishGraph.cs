/*
 * Ends the run when a flow arrives, passing on Success.
 */
namespace Vantor.Engine;

/// <summary>Stops its graph.</summary>
public sealed class FinishGraph : FlowNode
{
    public bool Success = true;

    public override bool IsEnd => true;

    /// <summary>
    /// Completion callbacks run inside this call.
    /// </summary>
    protected override void RegisterPorts() => FlowInput("In", _ => Graph.Stop(Success));
}
