namespace Vantor.SDK;

/// <summary>A bridge or a landing stage that leads along x. Units stay at height 0 on it, and their <see cref="Figure"/> is drawn higher.</summary>
public class RaisedWay : SceneComponent
{
    static readonly List<RaisedWay> all = [];

    [Stored, Description("its size along x and along z")]
    Vector2 size = new(3, 1);

    [Stored, Description("the height of the deck in its middle and at its ends")]
    float middle, ends;

    Vector3 center;

    /// <summary>The height of the deck at a point, or 0 beside all ways.</summary>
    public static float HeightAt(Vector3 point)
    {
        foreach (var way in all)
            if (MathF.Abs(point.Z - way.center.Z) < way.size.Y / 2 && MathF.Abs(point.X - way.center.X) * 2 / way.size.X is < 1 and var share)
                return float.Lerp(way.middle, way.ends, share * share);
        return 0;
    }

    protected override void WhenEnabled()
    {
        center = Transform.Position;
        all.Add(this);
    }

    protected override void WhenDisabled() => all.Remove(this);
}
