namespace Vantor.Engine;

/// <summary>Runs another graph, usually a dialogue tree, and ends with its outcome. That graph sees the variables of this one.</summary>
public sealed class RunGraph : GraphAction
{
    [Stored] Graph? graph;

    Graph? instance;

    protected override void OnExecute()
    {
        if (graph == null)
        {
            End(false);
            return;
        }
        if (instance == null)
            instance = (Graph)graph.Copy();
        instance.Start(ownerAgent, Graph.Blackboard, End);
    }

    protected override void OnUpdate()
    {
        instance!.Resume();
        instance.Step();
        if (instance.HasRunOut)
            instance.Stop(false);
    }

    protected override void OnPause() => instance!.Pause();

    protected override void OnStop()
    {
        if (instance != null)
            instance.Stop(false);
    }
}
