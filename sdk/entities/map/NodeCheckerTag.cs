namespace Vantor.SDK;

/// <summary>Accepts cells of some kinds of ground.</summary>
public class NodeCheckerTag : NodeCheckerBase
{
    [Description("a bit for each kind of ground that is allowed: 1 is Normal")]
    public int TagMask = -1;

    public override bool IsAvailable(IMapObject mapObject, Node node) => (TagMask & (1 << node.Tags.Value)) > 0;
}
