namespace Vantor.SDK;

/// <summary>Puts the bubble node of an object into a variable, which the other bubble actions take as their agent.</summary>
public class GetBubbleNode : GraphAction<Transform>
{
    public GraphValue<BubbleNode> Node = new();

    protected override void OnExecute()
    {
        Node.Value = Bubbles.GetBubbleNode(agent);
        End(true);
    }
}
