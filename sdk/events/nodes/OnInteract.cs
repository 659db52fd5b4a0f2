namespace Vantor.SDK;

/// <summary>Starts a flow whenever the event that runs its graph is activated.</summary>
public class OnInteract : FlowEventNode
{
    [Description("has no effect")] public bool AllowInteractionButton = true;

    SceneObject activator;
    FlowOutput activated;

    public override bool NeedsEnd => true;

    /// <summary>An event cannot be activated again before its interaction has finished.</summary>
    public override bool IsListening => !(Event.ActiveGraphs.TryGetValue(Graph, out var owner) && owner.IsActive);

    public void Activate(SceneObject source)
    {
        activator = source;
        activated.Call();
    }

    protected override void RegisterPorts()
    {
        activated = FlowOutput("Out");
        ValueOutput("Activator", () => activator);
    }

    protected override void OnGraphStarted() => Event.OnActivated += OnActivated;

    protected override void OnGraphStopped() => Event.OnActivated -= OnActivated;

    void OnActivated(Event source, EventPage page)
    {
        if (source.ActiveGraph == Graph)
            Activate(source.Activator);
    }
}
