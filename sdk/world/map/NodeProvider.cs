namespace Vantor.SDK;

/// <summary>Names cells of the map, for a place.</summary>
public abstract class NodeProvider
{
    public abstract List<Int2> GetNodes(Transform transform);
}
