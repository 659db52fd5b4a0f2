namespace Vantor.SDK;

/// <summary>Provides a set of map cells for a position.</summary>
public abstract class NodeProvider
{
    public abstract List<Int2> GetNodes(Transform transform);
}
