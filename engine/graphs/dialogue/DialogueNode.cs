namespace Vantor.Engine;

/// <summary>A step of a <see cref="DialogueTree"/>. It calls <see cref="Continue"/> when it is done, at once or later.</summary>
public abstract class DialogueNode : FlowNode
{
    [Description("the name of the actor in the tree's list")]
    public string Actor = DialogueTree.Self;

    readonly List<FlowOutput> children = [];

    public DialogueTree Tree => (DialogueTree)Graph;

    /// <summary>The actor that <see cref="Actor"/> names, or null.</summary>
    public IDialogueActor? SelectedActor => Tree.Actor(Actor);

    /// <summary>The names of all actors that the node uses, for the content check.</summary>
    public virtual IEnumerable<string> ActorNames => [Actor];

    /// <summary>Does the work. The node counts as running until it continues; returning Failure or Error stops the tree.</summary>
    protected abstract NodeStatus OnExecute();

    /// <summary>Goes on with a child. A call after the node has continued, or after the tree has stopped, does nothing.</summary>
    public void Continue(int child = 0)
    {
        if (Status != NodeStatus.Running)
            return;
        Status = NodeStatus.Success;
        children[child].Call();
        Tree.Step();
    }

    /// <summary>Continues with the first child and returns Success, for a node that does not wait.</summary>
    protected NodeStatus Done()
    {
        Continue();
        return NodeStatus.Success;
    }

    protected override void RegisterPorts()
    {
        FlowInput("In", _ => Execute());
        children.Clear();
        foreach (var child in ChildNames())
            children.Add(FlowOutput(child));
    }

    /// <summary>The names of the exits.</summary>
    protected virtual IEnumerable<string> ChildNames() => ["Out"];

    void Execute()
    {
        Tree.CurrentNode = this;
        Status = NodeStatus.Running;
        if (OnExecute() is NodeStatus.Failure or NodeStatus.Error)
            Tree.Stop(false);
    }
}
