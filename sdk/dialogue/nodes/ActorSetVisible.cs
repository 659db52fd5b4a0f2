namespace Vantor.SDK;

/// <summary>Hides actors, or with <see cref="IsVisible"/> shows them.</summary>
public class ActorSetVisible : DialogueNode
{
    const float WaitSeconds = 0.5f;

    public string[] Actors = [];

    [Description("the tree waits half a second for the actors to fade")]
    public bool Wait = true;

    public bool IsVisible;

    public override IEnumerable<string> ActorNames => Actors;

    protected override NodeStatus OnExecute()
    {
        foreach (var actorName in Actors)
            Tree.SendState(Tree.Actor(actorName), state => state.IsVisible = IsVisible);
        if (!Wait)
            return Done();
        StartCoroutine(ContinueLater());
        return NodeStatus.Running;
    }

    IEnumerator ContinueLater()
    {
        yield return Yield.Seconds(WaitSeconds);
        Continue();
    }
}
