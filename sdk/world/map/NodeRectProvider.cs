/*
 * Converts two opposite corners around the transform from world to map coordinates, then lists the
 * cells between them row by row.
 */
namespace Vantor.SDK;

/// <summary>The cells of a rectangle around a place.</summary>
public class NodeRectProvider : NodeProvider
{
    public Vector2 Size = new(10, 10);

    /// <summary>Empty while there is no grid.</summary>
    public RectInt GetBounds(Transform transform)
    {
        if (!Map.IsInitialized)
            return default;
        var half = new Vector3(Size.X / 2, 0, Size.Y / 2);
        // Size.Y runs along the world's Z axis. The far corner's cell is excluded: corners in (2,
        // 3) and (5, 5) give 3 by 2, thus 6 cells.
        Int2 min = Map.Instance.World2Map(transform.Position - half), max = Map.Instance.World2Map(transform.Position + half);
        return new(min, max - min);
    }

    public override List<Int2> GetNodes(Transform transform)
    {
        var bounds = GetBounds(transform);
        var nodes = new List<Int2>(bounds.Width * bounds.Height);
        for (var y = bounds.YMin; y < bounds.YMax; y++)
            for (var x = bounds.XMin; x < bounds.XMax; x++)
                nodes.Add(new(x, y));
        return nodes;
    }
}
