namespace Vantor.SDK;

/// <summary>Makes an actor bright or grey. The next actor who speaks leaves it so.</summary>
public class ActorSetActive : DialogueNode
{
    public bool IsActive = true;

    [Description("it stays so whoever speaks, until this node runs for it again")]
    public bool FixState;

    protected override NodeStatus OnExecute()
    {
        Tree.ChainedActive = true;
        Tree.SendState(SelectedActor, state => state.Active = (IsActive, FixState));
        return Done();
    }
}
