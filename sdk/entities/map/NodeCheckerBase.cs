namespace Vantor.SDK;

/// <summary>A rule of where a dragged entity may stand.</summary>
public abstract class NodeCheckerBase : DataAsset, INodeChecker
{
    public abstract bool IsAvailable(IMapObject mapObject, Node node);
}
