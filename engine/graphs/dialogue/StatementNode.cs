namespace Vantor.Engine;

/// <summary>Lets an actor say one line and waits for the player. Designers write it as `anselm worried: text_key`.</summary>
public class StatementNode : DialogueNode
{
    public Statement Text = new();

    [Description("the actor's expression from this line on; empty keeps the present one")]
    public string Expression = "";

    protected override NodeStatus OnExecute()
    {
        Tree.SendMessage(this, new StatementMessage(PresentSpeaker(), Text, () => Continue()));
        return NodeStatus.Running;
    }

    /// <summary>Shows the actor with its expression, makes it the active one and returns it.</summary>
    protected IDialogueActor? PresentSpeaker()
    {
        var actor = SelectedActor;
        Tree.SendState(actor, state =>
        {
            state.IsVisible = true;
            if (Expression.Length > 0)
                state.Expression = Expression;
        });
        Tree.SetActive(actor, true);
        return actor;
    }
}
