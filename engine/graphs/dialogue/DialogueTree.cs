namespace Vantor.Engine;

/// <summary>A graph that starts at its first row and ends after its last. It keeps a state for each actor and talks to the player through a view.</summary>
public sealed class DialogueTree : Graph
{
    /// <summary>The name of the actor on the object that runs the tree.</summary>
    public const string Self = "SELF";

    [Stored, Description("the actors' templates under the names that the rows use")]
    Dictionary<string, SceneObject> actors = [];

    readonly OrderedDictionary<IDialogueActor, ActorState> states = [];
    IDialogueView? view;

    /// <summary>Raised for each new state with its number in the run, counted from 0.</summary>
    public static event Action<ActorState, int>? ActorStateCreated;

    /// <summary>Shows the trees that start from now on. A tree fails when it needs a view and there is none.</summary>
    public static IDialogueView? DefaultView { get; set; }

    public IReadOnlyDictionary<string, SceneObject> Actors => actors;

    /// <summary>The dialogue node that was entered last.</summary>
    public DialogueNode? CurrentNode { get; internal set; }

    /// <summary>When true, the next <see cref="SetActive"/> leaves the other actors active.</summary>
    public bool ChainedActive { get; set; }

    public override PortNode? FirstNode => Nodes.Count > 0 ? Nodes[0] : null;

    /// <summary>Returns the actor of that name, or null for an unknown or empty name.</summary>
    public IDialogueActor? Actor(string name)
    {
        var source = name == Self && Owner != null ? Owner.SceneObject : actors.GetValueOrDefault(name);
        return source != null ? source.Get<IDialogueActor>() : null;
    }

    /// <summary>Hands the actor's state to a callback and shows the result. Nothing happens without an actor.</summary>
    public void SendState(IDialogueActor? actor, Action<ActorState> change)
    {
        if (actor == null || !TryBeginView())
            return;
        if (!states.TryGetValue(actor, out var state))
        {
            states[actor] = state = new ActorState();
            ActorStateCreated?.Invoke(state, states.Count - 1);
        }
        change(state);
        view!.Apply(actor, state);
    }

    /// <summary>Sets one actor, or none in particular, active or inactive, and makes the others inactive.</summary>
    /// <param name="keepActive">The next call leaves the actors that are active now as they are.</param>
    /// <param name="overrideForced">Also changes actors whose flag is forced.</param>
    public void SetActive(IDialogueActor? actor, bool active, bool keepActive = false, bool overrideForced = false, bool keepOthers = false)
    {
        if (!keepOthers && !ChainedActive)
            foreach (var other in states.Keys)
                if (other != actor)
                    Set(other, false);
        Set(actor, active);
        ChainedActive = keepActive;

        void Set(IDialogueActor? changed, bool isActive) => SendState(changed, state =>
        {
            if (overrideForced || !state.Active.IsForced)
                state.Active = (isActive, false);
        });
    }

    /// <summary>Sends a node's message to the view.</summary>
    public void SendMessage(DialogueNode node, object message)
    {
        if (TryBeginView())
            view!.Receive(node, message);
    }

    /// <summary>Stops the tree with failure when its flow has run out before the end.</summary>
    public override void Step()
    {
        if (HasRunOut)
            Stop(false);
    }

    protected override void OnStarted()
    {
        if (FirstNode?.FirstFlowInput is FlowInput first)
            Send(first, default);
        Step();
    }

    protected override void OnStopped()
    {
        var used = view;
        (view, CurrentNode, ChainedActive) = (null, null, false);
        states.Clear();
        if (EngineObject.IsAlive(used))
            used.End(this);
    }

    protected internal override PortNode? ReadRow(GraphRow row)
    {
        if (!row.IsLine)
            return base.ReadRow(row);
        var (words, spoken) = row.TakeLine();
        var node = row.Take("choices") is { } choices
            ? new ChoiceNode { Options = row.ReadBranches<DialogueOption>(choices, ChoiceNode.PortName) } : new StatementNode();
        if (words.Length > 2)
            row.Report("a line starts with its speaker and at most one expression");
        node.Actor = words[0];
        node.Expression = words.Length > 1 ? words[1] : "";
        node.Text = row.Read<Statement>(spoken, words[0]) ?? new Statement();
        return node;
    }

    protected internal override void CompleteRows(List<PortNode> rows) => rows.Add(new FinishGraph { Label = "end" });

    /// <summary>Opens the view when the first node needs it. Stops the tree and returns false when that is not possible.</summary>
    bool TryBeginView()
    {
        if (!IsRunning || view != null)
            return IsRunning;
        if (EngineObject.IsAlive(DefaultView) && DefaultView.Begin(this))
        {
            view = DefaultView;
            return true;
        }
        EngineLog.Warning($"No view can show the dialogue '{ObjectName}' now.", Owner);
        Stop(false);
        return false;
    }
}
