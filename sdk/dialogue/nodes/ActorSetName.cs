namespace Vantor.SDK;

/// <summary>Shows another name for an actor. An empty one brings its own name back.</summary>
public class ActorSetName : DialogueNode
{
    public Statement ActorName = new() { Key = "???" };

    public bool ResetName => string.IsNullOrEmpty(ActorName.Key);

    public IEnumerable<Statement> GetLocalizedStrings() => ResetName ? [] : [ActorName];

    protected override NodeStatus OnExecute()
    {
        Tree.SendState(SelectedActor, state => state.Name = ActorName.Key);
        return Done();
    }
}
