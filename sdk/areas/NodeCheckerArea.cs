namespace Vantor.SDK;

/// <summary>Lets entities stand only on open land. A scene without areas has no such limit.</summary>
public class NodeCheckerArea : NodeCheckerBase
{
    public override bool IsAvailable(IMapObject mapObject, Node node) => AreaManager.Instance == null || AreaManager.GetAvailable(node.AreaIndex());
}
