namespace Vantor.SDK;

/// <summary>Accepts only the cells of one rectangle of the map.</summary>
public class NodeCheckerPlace : NodeCheckerBase
{
    [Description("the least x and z, the width and the depth")]
    public Rect Place;

    public override bool IsAvailable(IMapObject mapObject, Node node) => Place.Contains(new Vector2(node.WorldPosition.X, node.WorldPosition.Z));
}
