namespace Vantor.Game;

/// <summary>Walks along the way that the pointer has taken over the map, so that a quick stroke misses nothing between two frames.</summary>
public class PointerSweep
{
    /// <summary>The distance on the ground between two points that are tested.</summary>
    static readonly float Step = MathF.Sqrt(0.1f);

    const int MostSteps = 256;

    Vector2? lastScreenPoint;
    Vector3 lastGroundPoint;

    /// <summary>The rays through the points that the pointer has passed since the last call. There are none while it rests.</summary>
    public IEnumerable<Ray> Advance()
    {
        var (point, ground) = (Pointer.Position, GameCamera.PointScreen2World(Pointer.Position));
        var distance = lastScreenPoint == null ? Step : Vector3.Distance(lastGroundPoint, ground);
        if (distance < Step)
            yield break;
        var from = lastScreenPoint ?? point;
        (lastScreenPoint, lastGroundPoint) = (point, ground);
        var steps = Math.Min((int)(distance / Step), MostSteps);
        for (var i = 1; i <= steps; i++)
            yield return GameCamera.Camera.ScreenRay(Vector2.Lerp(from, point, i / (float)steps));
    }
}
