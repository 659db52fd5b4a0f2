namespace Vantor.Engine;

/// <summary>A task that starts in <see cref="OnExecute"/> and runs until it calls <see cref="End"/>, at once or frames later.</summary>
public abstract class GraphAction : GraphTask
{
    readonly List<GraphRoutine> routines = [];
    NodeStatus status = NodeStatus.Resting;

    public bool IsRunning => status == NodeStatus.Running;

    /// <summary>Starts the action or gives it one update. Returns Running until it has ended; the call after that starts it again.</summary>
    public NodeStatus Run()
    {
        if (status == NodeStatus.Resting)
        {
            if (!FindAgent())
                return NodeStatus.Failure;
            status = NodeStatus.Running;
            OnExecute();
        }
        if (IsRunning)
            OnUpdate();
        var result = status;
        if (!IsRunning)
            status = NodeStatus.Resting;
        return result;
    }

    /// <summary>Ends the action with an outcome. Nothing happens when it is not running.</summary>
    public void End(bool success) => Finish(success ? NodeStatus.Success : NodeStatus.Failure);

    /// <summary>Ends the action without an outcome.</summary>
    public void Interrupt()
    {
        Finish(NodeStatus.Resting);
        status = NodeStatus.Resting;
    }

    public void Pause()
    {
        if (IsRunning)
            OnPause();
    }

    protected virtual void OnExecute() { }

    /// <summary>Runs every frame until the action ends, first right after <see cref="OnExecute"/>.</summary>
    protected virtual void OnUpdate() { }

    /// <summary>Runs when the action ends or is interrupted.</summary>
    protected virtual void OnStop() { }

    protected virtual void OnPause() { }

    /// <summary>Starts a routine that ends with the action.</summary>
    protected void StartCoroutine(IEnumerator routine) => routines.Add(Graph.StartCoroutine(routine));

    void Finish(NodeStatus outcome)
    {
        if (!IsRunning)
            return;
        status = outcome;
        routines.ForEach(static routine => routine.Stop());
        routines.Clear();
        OnStop();
    }
}
