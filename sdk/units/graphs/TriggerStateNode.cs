namespace Vantor.SDK.Nodes;

/// <summary>The action <see cref="SDK.TriggerState"/> as a node, whose unit and animation can come from other nodes.</summary>
public class TriggerState : LatentNode
{
    [Description("how many cycles of the animation to wait for")]
    public float WaitNormalized;

    ValueInput<Unit> unit;
    ValueInput<string> animation;

    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        unit = ValueInput<Unit>("unit");
        animation = ValueInput<string>("animation");
    }

    protected override IEnumerator Invoke()
    {
        var actor = unit.value;
        if (actor == null)
            actor = Graph.Owner.SceneObject.GetBelow<Unit>();
        if (actor != null)
            yield return SDK.TriggerState.Play(actor, animation.value, WaitNormalized);
    }
}
