namespace Vantor.Game;

/// <summary>Lays a route to a target that the player has moved away from its planned one. It keeps to the lanes as far as they lead.</summary>
public class Detour : SceneComponent
{
    // The distance of the waypoints. The curve through them rounds the corners by about as much.
    const float Spacing = 1;

    [Stored, Description("a planned route is driven while it stops this near to its target")] float reach = 4;
    [Stored, Description("the seconds of a whole trip")] float tripSeconds = 30;
    [Stored, Description("the seconds that the vehicle stands at the target at least")] float leastWait = 4;
    [Stored, Description("the seconds that starting and braking add to a trip")] float lostSeconds = 1.5f;
    [Stored, Description("the vehicle's own speed, and the least speed on a detour")] float baseSpeed = 2.4f, leastSpeed = 1.4f;

    readonly List<Vector3> corners = [];
    PathSettings there, back;

    /// <summary>Returns the paths there and back, or null when the planned route will do or there is no other way.</summary>
    public IReadOnlyList<Transform> Lay(IReadOnlyList<Transform> planned, Vector3 target)
    {
        var park = planned[0].Child(0).Position;
        var stop = planned[^1].Child(0).Position;
        target = target.SetY(park.Y);
        if (Vector3.Distance(stop, target) <= reach || NavGrid.Current?.FindPath(park, target, reach, -1, corners) != true)
            return null;
        var waypoints = Spread(park);
        if (waypoints.Count < 2)
            return null;
        var length = (waypoints.Count - 1) * Spacing;
        var speed = Math.Max(leastSpeed, 2 * length / (tripSeconds - leastWait - lostSeconds));
        there = new(MakePath(there, waypoints), speed / baseSpeed, 0, false);
        waypoints.Reverse();
        back = new(MakePath(back, waypoints), speed / baseSpeed, tripSeconds - lostSeconds - 2 * length / speed, true);
        return [there.Path, back.Path];
    }

    /// <summary>Returns null for a path that it has not laid.</summary>
    public PathSettings GetPathSettings(Transform path) => there?.Path == path ? there : back?.Path == path ? back : null;

    /// <summary>Turns the corners into evenly spaced waypoints.</summary>
    List<Vector3> Spread(Vector3 start)
    {
        List<Vector3> waypoints = [start];
        foreach (var corner in corners)
            while (Vector3.Distance(waypoints[^1], corner) >= Spacing)
                waypoints.Add(Maths.MoveToward(waypoints[^1], corner, Spacing));
        return waypoints;
    }

    Transform MakePath(PathSettings previous, List<Vector3> waypoints)
    {
        if (previous != null)
            Destroy(previous.Path.SceneObject);
        var path = new SceneObject("Detour").Transform;
        path.SetParent(Transform, false);
        foreach (var waypoint in waypoints)
        {
            var point = new SceneObject("Waypoint").Transform;
            point.SetParent(path, false);
            point.Position = waypoint;
        }
        return path;
    }
}
