namespace Vantor.Engine;

/// <summary>Lets an actor ask, and goes on through the exit of the chosen option. The tree fails when no option is available.</summary>
public sealed class ChoiceNode : StatementNode
{
    internal const string PortName = "choice";

    public List<DialogueOption> Options = [];

    /// <summary>The option whose conditions are being asked. The view sets it before it asks them for a price.</summary>
    public DialogueOption? EvaluatedOption { get; set; }

    /// <summary>Whether the option under evaluation was chosen before.</summary>
    public bool WasChosen() => EvaluatedOption is { WasChosen: true };

    protected override NodeStatus OnExecute()
    {
        var available = Options.FindAll(option => (EvaluatedOption = option).conditions.TrueForAll(static condition => condition.Evaluate()));
        if (available.Count == 0)
            return NodeStatus.Failure;
        Tree.SendMessage(this, new ChoiceMessage(PresentSpeaker(), Text, available, Choose));
        return NodeStatus.Running;
    }

    protected override IEnumerable<string> ChildNames()
    {
        for (int i = 0; i < Options.Count; i++)
            yield return $"{PortName} {i}";
    }

    void Choose(DialogueOption option)
    {
        option.WasChosen = true;
        Continue(Options.IndexOf(option));
    }
}
