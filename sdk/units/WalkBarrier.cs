namespace Vantor.SDK;

/// <summary>Lines between the cells of the map that walkers go around, such as a fence. They stand while the component is enabled.</summary>
public class WalkBarrier : SceneComponent
{
    /// <summary>The barriers that stand.</summary>
    internal static readonly List<WalkBarrier> All = [];

    /// <summary>A barrier was put up or removed.</summary>
    internal static event Action<WalkBarrier, bool> OnChanged;

    /// <summary>The ends of each line, which runs along x or z. Add them before the component is enabled.</summary>
    public List<(Vector3 From, Vector3 To)> Lines { get; } = [];

    /// <summary>Closes off the cell of a point, so that nobody walks through what stands there.</summary>
    public void Surround(Vector3 point)
    {
        Lines.Clear();
        if (Map.Instance == null || Map.Instance[point] is not { } node)
            return;
        Bounds cell = node.WorldBounds;
        Vector3 min = cell.Min, max = cell.Max, low = new(max.X, 0, min.Z), high = new(min.X, 0, max.Z);
        Lines.AddRange([(min, low), (high, max), (min, high), (low, max)]);
    }

    protected override void WhenEnabled()
    {
        All.Add(this);
        OnChanged?.Invoke(this, true);
    }

    protected override void WhenDisabled()
    {
        All.Remove(this);
        OnChanged?.Invoke(this, false);
    }
}
