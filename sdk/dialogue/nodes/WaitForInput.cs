namespace Vantor.SDK;

/// <summary>Waits for a tap without showing a text.</summary>
public class WaitForInput : DialogueNode
{
    protected override NodeStatus OnExecute()
    {
        Tree.SendMessage(this, new StatementMessage(null, new Statement(), () => Continue()));
        return NodeStatus.Running;
    }
}
