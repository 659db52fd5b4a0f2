namespace Vantor.Engine;

/// <summary>
/// A flow graph: event nodes start flows, which run from node to node. Only a copy is run, never the asset. An exception in any node
/// is logged and stops the graph with failure.
/// </summary>
public class Graph : PortGraph
{
    /// <summary>So many nested calls without a wait are taken for an endless loop.</summary>
    const int MostDepth = 300;

    [Stored, Description("the graph's own variables with their first values")]
    Dictionary<string, object?> variables = [];

    List<GraphTask>? tasks;
    Action<bool>? completion;
    int depth;

    /// <summary>Raised after the completion callback, with the flag given to <see cref="Stop"/>.</summary>
    public event Action<bool>? Finished;

    /// <summary>The graph's own variables. Their parent is the blackboard of whoever started it.</summary>
    public VariableSet Blackboard => field ??= new VariableSet(variables);

    /// <summary>The component that runs the graph. It is the default agent of all tasks.</summary>
    public SceneComponent Owner { get; private set; } = null!;

    public bool IsRunning { get; private set; }
    public bool IsPaused { get; private set; }

    /// <summary>True while a node waits for something and will hand its flow on.</summary>
    public bool IsBusy => depth > 0 || HasNode(static node => node.Status == NodeStatus.Running);

    /// <summary>True when the graph runs, but no node is busy and none can start another flow.</summary>
    public bool HasRunOut => IsRunning && !IsBusy && !HasNode(static node => node is FlowEventNode { IsListening: true });

    /// <summary>Changes with every start and stop, so that work of an earlier run can tell that it is late.</summary>
    public int RunNumber { get; private set; }

    /// <summary>Starts the graph. It may finish inside this call.</summary>
    public void Start(SceneComponent owner, VariableSet? outerVariables, Action<bool>? onComplete = null)
    {
        if (IsRunning)
            return;
        (Owner, Blackboard.Parent, completion) = (owner, outerVariables, onComplete);
        (IsRunning, IsPaused) = (true, false);
        int run = ++RunNumber;
        try
        {
            foreach (var task in tasks ??= Bind())
                task.OnGraphStarted();
            for (int i = 0; i < Nodes.Count && RunNumber == run; i++)
                ((FlowNode)Nodes[i]).OnGraphStarted();
            for (int i = 0; i < Nodes.Count && RunNumber == run; i++)
                ((FlowNode)Nodes[i]).AfterGraphStarted();
            if (RunNumber == run)
                OnStarted();
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    /// <summary>Stops the graph and calls the completion callback inside this call.</summary>
    public void Stop(bool success)
    {
        if (!IsRunning)
            return;
        (IsRunning, IsPaused) = (false, false);
        RunNumber++;
        foreach (FlowNode node in Nodes)
        {
            CleanUp(node.OnGraphStopped);
            node.Status = NodeStatus.Resting;
        }
        foreach (var task in tasks ?? [])
            CleanUp(task.OnGraphStopped);
        CleanUp(OnStopped);
        // The callback may start the graph again, and handlers added then belong to that run.
        var (callback, handlers) = (completion, Finished);
        completion = null;
        CleanUp(() => callback?.Invoke(success));
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            CleanUp(() => handler(success));
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    /// <summary>Makes one update.</summary>
    public virtual void Step() { }

    /// <summary>Logs the exception and stops the graph with failure.</summary>
    public void Fail(Exception problem)
    {
        EngineLog.Exception(problem, this);
        Stop(false);
    }

    /// <summary>Starts a routine on the owner. It ends when the graph stops.</summary>
    public GraphRoutine StartCoroutine(IEnumerator routine)
    {
        var started = new GraphRoutine(this, routine);
        if (Owner == null || !Owner.SceneObject.ActiveInTree)
            Stop(false);
        else
            Owner.StartCoroutine(started.Run());
        return started;
    }

    /// <summary>Runs after all nodes have started.</summary>
    protected virtual void OnStarted() { }

    /// <summary>Runs after all nodes have stopped, before the completion callback.</summary>
    protected virtual void OnStopped() { }

    /// <summary>A row may also name an action or a condition, which gets the node that runs it.</summary>
    protected internal override PortNode? ReadRow(GraphRow row)
    {
        if (row.Is<GraphAction>())
            return new TaskActionWithResult { Action = row.Make<GraphAction>() };
        return row.Is<GraphCondition>() ? new ConditionNode { Condition = row.Make<GraphCondition>() } : row.Make<FlowNode>();
    }

    internal void Send(FlowInput input, Flow flow)
    {
        if (!IsRunning)
            return;
        depth++;
        try
        {
            if (depth > MostDepth)
                throw new InvalidOperationException($"The graph '{ObjectName}' loops through {input.Node} without ever waiting.");
            input.Handler(flow);
        }
        catch (Exception e)
        {
            Fail(e);
        }
        finally
        {
            depth--;
        }
    }

    bool HasNode(Predicate<FlowNode> test)
    {
        for (int i = 0; i < Nodes.Count; i++)
            if (test((FlowNode)Nodes[i]))
                return true;
        return false;
    }

    void SetPaused(bool isPaused)
    {
        if (!IsRunning || IsPaused == isPaused)
            return;
        IsPaused = isPaused;
        foreach (FlowNode node in Nodes)
            if (isPaused)
                node.OnGraphPaused();
            else
                node.OnGraphResumed();
    }

    /// <summary>Runs one step of stopping. Its failure must not keep the other steps from releasing what they hold.</summary>
    void CleanUp(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
    }

    /// <summary>Connects every value and task in the nodes' fields to this graph, and returns the tasks.</summary>
    List<GraphTask> Bind()
    {
        var found = new List<GraphTask>();
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        Visit(Nodes);
        return found;

        void Visit(object? part)
        {
            if (part is null or EngineObject or string or ValueType or Type || !seen.Add(part))
                return;
            if (part is GraphValue value)
                value.Variables = Blackboard;
            else if (part is GraphTask task)
            {
                task.Graph = this;
                found.Add(task);
            }
            if (part is IEnumerable items)
                foreach (var item in items is IDictionary map ? map.Values : items)
                    Visit(item);
            else
                foreach (var field in StoredFields.Of(part.GetType()))
                    Visit(field.Get(part));
        }
    }
}
