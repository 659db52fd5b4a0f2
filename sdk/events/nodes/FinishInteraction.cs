namespace Vantor.SDK;

/// <summary>Ends the interaction of the event that runs its graph.</summary>
public class FinishInteraction : FlowNode
{
    public override bool IsEnd => true;

    protected override void RegisterPorts()
    {
        var success = ValueInput("Success", true);
        FlowInput("In", _ =>
        {
            Event.CallFinished(Graph, success.value);
            Status = NodeStatus.Success;
        });
    }
}
