namespace Vantor.SDK;

/// <summary>Marks that an interaction has reached the part in which it may be cancelled.</summary>
public class Cancelable : FlowNode
{
    public bool IsReached { get; set; }

    protected override void RegisterPorts()
    {
        var output = FlowOutput(" ");
        FlowInput(" ", flow =>
        {
            IsReached = true;
            output.Call(flow);
        });
    }

    protected override void OnGraphStarted() => IsReached = false;
}
