/*
 * Calls the talk's End instead of completing, as there is no exit to follow.
 */
namespace Vantor.SDK;

/// <summary>Ends the talk.</summary>
public class EndConversationNode : BaseConversationNode
{
    public override bool IsEnd => true;

    public override void Do() => Owner.End();

    protected override void RegisterPorts() => AddEntrance();
}
