namespace Vantor.Engine;

/// <summary>Runs a copy of a graph on its object. It costs nothing in a frame while the graph rests.</summary>
public sealed class GraphRunner : SceneComponent
{
    public enum Activation { OnEnable = 0, OnStart = 1 }
    public enum EnableAction { StartGraph = 0, DoNothing = 1 }
    public enum DisableAction { StopGraph = 0, PauseGraph = 1, DoNothing = 2 }
    public enum Updates { EveryFrame = 0, AfterFrame = 1, EveryStep = 2, Manual = 3 }

    [Description("holds the variables that the graph shares with others")]
    public Blackboard? Blackboard;

    [Description("when the graph starts for the first time")]
    public Activation FirstActivation;

    public EnableAction OnEnableAction;
    public DisableAction OnDisableAction;
    public Updates UpdateMode;

    [Description("values for variables of the graph")]
    public Dictionary<string, object?> ExposedParameters = [];

    [Stored] Graph? graph;
    bool isInstance, hasStarted;

    /// <summary>The asset that was assigned, or its copy after <see cref="MakeInstance"/>. Assigning stops a running graph.</summary>
    public Graph? Graph
    {
        get => graph;
        set
        {
            Stop(false);
            (graph, isInstance) = (value, false);
        }
    }

    public bool IsRunning => graph != null && graph.IsRunning;

    /// <summary>Replaces the asset with a copy of it, once.</summary>
    public void MakeInstance()
    {
        if (isInstance || graph == null)
            return;
        graph = (Graph)graph.Copy();
        isInstance = true;
    }

    /// <summary>Writes <see cref="ExposedParameters"/> into the graph's own variables.</summary>
    public void BindParameters()
    {
        MakeInstance();
        if (graph != null)
            foreach (var (name, value) in ExposedParameters)
                graph.Blackboard.SetOwn(name, value);
    }

    /// <summary>Starts the graph, which may finish inside this call.</summary>
    public void Start(Action<bool>? onComplete = null)
    {
        MakeInstance();
        if (graph == null || graph.IsRunning)
            return;
        var outer = GlobalBlackboard.Current != null ? GlobalBlackboard.Current.Variables : null;
        if (Blackboard != null && Blackboard.Variables != outer)
        {
            Blackboard.Variables.Parent = outer;
            outer = Blackboard.Variables;
        }
        graph.Start(this, outer, onComplete);
        if (IsRunning && UpdateMode != Updates.Manual)
            graph.StartCoroutine(StepAlways());
    }

    public void Stop(bool success)
    {
        if (graph != null)
            graph.Stop(success);
    }

    /// <summary>Makes one update of a running graph.</summary>
    public void Step()
    {
        if (IsRunning && !graph!.IsPaused)
            graph.Step();
    }

    protected override void WhenEnabled()
    {
        if (hasStarted || FirstActivation == Activation.OnEnable)
            StartByItself();
    }

    protected override void WhenStarted()
    {
        hasStarted = true;
        if (FirstActivation == Activation.OnStart)
            StartByItself();
    }

    protected override void WhenDisabled()
    {
        if (graph == null || OnDisableAction == DisableAction.DoNothing)
            return;
        // The routines of the nodes end with an inactive object, so there would be nothing to resume.
        if (OnDisableAction == DisableAction.PauseGraph && SceneObject.ActiveInTree)
            graph.Pause();
        else
            graph.Stop(false);
    }

    protected override void WhenDestroyed() => Stop(false);

    void StartByItself()
    {
        if (graph == null || OnEnableAction == EnableAction.DoNothing)
            return;
        if (graph.IsRunning)
        {
            graph.Resume();
            return;
        }
        BindParameters();
        Start();
    }

    IEnumerator StepAlways()
    {
        while (true)
        {
            yield return UpdateMode == Updates.EveryStep ? Yield.Step : UpdateMode == Updates.AfterFrame ? Yield.FrameEnd : null;
            Step();
        }
    }
}
