namespace Vantor.SDK;

/// <summary>Accepts cells on which nothing else stands.</summary>
public class NodeCheckerFree : NodeCheckerBase
{
    public override bool IsAvailable(IMapObject mapObject, Node node) => node.IsFree(mapObject);
}
