namespace Vantor.SDK;

/// <summary>
/// Decides where somebody may stand and a small thing may lie: on open ground where nothing is built, where no house or tree hides it, and clear of
/// everybody else. Walkers, waiting guests and finds all ask here, so it holds wherever the player puts his buildings.
/// </summary>
public static class StandingRoom
{
    /// <summary>A place that is taken is replaced by one that is at most so many cells away.</summary>
    public const int Reach = 4;

    /// <summary>The room between two that stand, which leaves each its own bubble.</summary>
    const float Gap = 1.3f;

    /// <summary>How high the bubble of somebody who stands is.</summary>
    const float BubbleHeight = 1.3f;

    /// <summary>The trees along the border are scenery, which the map's cells do not know.</summary>
    const float BorderTreeHeight = 2.5f;

    /// <summary>Half of the share of the way into the picture that does not count, because whoever stands in front is tall.</summary>
    const float Hidden = 0.32f;

    /// <summary>The small things that lie on the map.</summary>
    public static readonly List<SceneComponent> Things = [];

    /// <param name="self">Who wants to stand there, if it is on the map already.</param>
    public static bool IsFree(Vector3 point, SceneComponent self = null) =>
        (Map.Instance == null || Map.Instance[point] is not { } node || IsOpen(node)) && IsClear(point, self);

    /// <summary>
    /// Returns the point itself if it is free, else the nearest free place on the same side of the land's fences. Where it is crowded, it returns the
    /// place with the most room.
    /// </summary>
    public static Vector3 Near(Vector3 point, SceneComponent self = null)
    {
        if (Map.Instance == null || IsFree(point, self))
            return point;
        var own = Map.Instance[point];
        var (best, least, most) = (point, 0f, own != null && IsOpen(own) ? RoomAt(point, self) : 0);
        var isUnlocked = IsUnlocked(own);
        foreach (var node in Map.Instance.GetNodesInArea(new Bounds(point, new(Reach * 2, 0, Reach * 2))))
        {
            var distance = node == null ? float.MaxValue : Vector3.Distance(node.WorldPosition, point);
            if (distance > Reach || (most >= Gap && distance >= least) || IsUnlocked(node) != isUnlocked || !IsOpen(node))
                continue;
            var room = RoomAt(node.WorldPosition, self);
            if ((room > most || (room == most && distance < least)) && CanReach(self, node.WorldPosition))
                (best, least, most) = (node.WorldPosition, distance, room);
        }
        return best;
    }

    /// <summary>Whether nothing is built on a cell, and no house or tree stands between it and the camera.</summary>
    public static bool IsOpen(Node node)
    {
        if (!node.Walkable || node.IsTaken(node.WorldPosition))
            return false;
        if (GameCamera.Instance == null)
            return true;
        var step = GameCamera.Transform.Forward * -0.8f;
        for (var point = node.WorldPosition + step; point.Y < BorderTreeHeight; point += step)
            if (Map.Instance[point] is { } nearer && nearer.Tags == Node.Tag.Border)
                return false;
        return true;
    }

    /// <summary>Whether nobody stands there or will stand there next, and no small thing lies there.</summary>
    /// <param name="amongThings">Other small things may lie there, but no vehicle may park there.</param>
    public static bool IsClear(Vector3 point, SceneComponent self = null, bool amongThings = false) => RoomAt(point, self, amongThings) == Gap;

    /// <summary>How far the nearest of them is, up to the room that each needs.</summary>
    static float RoomAt(Vector3 point, SceneComponent self, bool amongThings = false)
    {
        var room = Gap;
        foreach (var thing in Things)
            if (thing != self && (!amongThings || thing is KeepsRoom))
                room = MathF.Min(room, Distance(thing.Transform.Position, point));
        foreach (var unit in TownUnit.Units)
            if (unit != self)
                room = MathF.Min(room, Distance(unit.RestingPlace, point));
        if (self != null)
            foreach (var node in BubbleNode.Existing)
                if (node != null && !node.Transform.IsChildOf(self.Transform))
                    room = MathF.Min(room, Distance(PlaceBehind(node), point));
        return room;
    }

    /// <summary>Where somebody would stand whose bubble covers that one.</summary>
    static Vector3 PlaceBehind(BubbleNode node)
    {
        var (point, sight) = (node.Transform.Position - new Vector3(0, BubbleHeight, 0), GameCamera.Transform.Forward);
        return point - sight * (point.Y / sight.Y);
    }

    static float Distance(Vector3 one, Vector3 other)
    {
        var way = one - other;
        return MathF.Sqrt(MathF.Max(way.LengthSquared() - (way.X + way.Z) * (way.X + way.Z) * Hidden, 0));
    }

    static bool CanReach(SceneComponent self, Vector3 point) => self is not Unit unit || unit.CanReach(point);

    static bool IsUnlocked(Node node) => AreaManager.Instance == null || AreaManager.GetUnlocked(AreaManager.AreaGet(node));
}
