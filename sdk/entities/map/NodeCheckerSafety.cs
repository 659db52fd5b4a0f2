namespace Vantor.SDK;

/// <summary>Accepts cells that lie in no safety zone, or in the object's own.</summary>
public class NodeCheckerSafety : NodeCheckerBase
{
    public override bool IsAvailable(IMapObject mapObject, Node node) =>
        SafetyZones.GetSafetyObjects(node) is not { } owners || owners.Contains(mapObject);
}
