namespace Vantor.SDK;

/// <summary>Starts a flow when the player taps a map object on the graph's owner or below it.</summary>
public class OnMapObjectClick : FlowEventNode
{
    FlowOutput clicked;

    protected override void RegisterPorts() => clicked = FlowOutput("Out");

    protected override void OnGraphStarted() => Map.OnObjectClick += OnClick;

    protected override void OnGraphResumed() => OnGraphStarted();

    protected override void OnGraphStopped() => Map.OnObjectClick -= OnClick;

    protected override void OnGraphPaused() => OnGraphStopped();

    void OnClick(IMapObject tapped)
    {
        if (tapped.IsClickable && tapped.transform.IsChildOf(Graph.Owner.Transform))
            clicked.Call();
    }
}
