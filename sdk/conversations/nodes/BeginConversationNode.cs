/*
 * Completes as soon as it is entered; without an entrance, no node leads here.
 */
namespace Vantor.SDK;

/// <summary>Where a talk starts.</summary>
public class BeginConversationNode : BaseConversationNode
{
    public override bool NeedsEnd => true;

    public override void Do() => Complete();

    protected override void RegisterPorts() => AddExit(ExitPort);
}
