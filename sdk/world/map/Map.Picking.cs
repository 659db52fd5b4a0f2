namespace Vantor.SDK;

/// <summary>
/// Finds what is under the pointer by shapes and cells. Repeated taps cycle through the objects there. A map that <see cref="picksSeenThings"/> finds
/// things that have a picture by that picture instead.
/// </summary>
public partial class Map
{
    const float DoubleClickTime = 0.4f;

    /// <summary>In inches.</summary>
    const float DoubleClickDistancePerDPI = 1;
    const float MaxRaycastDistance = 5000;

    /// <summary>How far apart two presses on one spot may be, on the ground.</summary>
    const float SpotSize = 0.35f;

    static readonly Hit[] RaycastResults = new Hit[16];

    /// <summary>Picked by the last press.</summary>
    static SceneObject lastTarget;

    /// <summary>The number of objects in a stack that the next pick skips.</summary>
    static int currentDepth;

    /// <summary>The ground point under that press.</summary>
    static Vector3 lastSpot;
    static ClickInfo lastClickInfo = new(-1, Vector2.Zero);

    [Stored, Description("shapes are picked in turn with the other objects of a stack; otherwise they always win")]
    bool enableOrderedClicksForColliders = true;

    [Description("a tap reaches the thing whose picture the player sees there, whatever its shape and cells")]
    public bool picksSeenThings;

    static Ray PointerRay => ExCamera.MouseRay(GameCamera.Camera);

    /// <summary>Whether this press is the second one of a double tap.</summary>
    public static bool CheckForDoubleClicks()
    {
        var newInfo = new ClickInfo(FrameTime.ExactRealNow, Pointer.Position);
        var isDouble = lastClickInfo.IsValidDoubleClick(ref newInfo);
        lastClickInfo = isDouble ? default : newInfo;
        return isDouble;
    }

    /// <summary>Picks the object for a press. Another press on the same spot picks the next object of the stack.</summary>
    public static SceneObject GetScreenPointObjectAuto()
    {
        const int mostTries = 101;
        var ray = PointerRay;
        // A press on another spot, even on the same object, picks the object in front.
        if (!IsOnLastSpot(ray))
            (lastTarget, currentDepth) = (null, 0);
        lastSpot = GameCamera.PointRaycast(ray);
        if (Instance.picksSeenThings && FindMeant(ray) is { } meant)
            return lastTarget = meant;
        var collider = GetScreenPointCollider(ray);
        if (collider != null)
        {
            currentDepth = 0;
            if (collider != lastTarget || !Instance.enableOrderedClicksForColliders)
                return lastTarget = collider;
            lastTarget = null;
        }
        SceneObject found = null;
        for (var i = 0; i < mostTries; i++)
        {
            found = GetScreenPointMapObject(ray, currentDepth);
            if (found == null)
            {
                // At the end of the stack, picking starts again from the top.
                currentDepth = 0;
                lastTarget = GetScreenPointObject(ray);
                return lastTarget == null ? collider : lastTarget;
            }
            if (found != lastTarget)
                return lastTarget = found;
            currentDepth++;
        }
        EngineLog.Error("Infinite loop detected...");
        return found;
    }

    /// <summary>What the player sees at a ray and means by a tap there; null when only things without a picture are there.</summary>
    static SceneObject FindMeant(Ray ray)
    {
        if (GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.Clicks) && FindAllowed(ray) is { } allowed)
            return allowed;
        // A tap beside a thing closes an open panel and does no more.
        var seen = SeenThings.Find(ray, isExact: GUIManager.IsAnyWindowOpened) is [var first, ..] ? first : null;
        var isBubble = seen != null && seen.GetAbove<BubbleNode>() != null;
        // The player taps what the arrow points at, even when a building stands in front of it, but a bubble is meant wherever it lies.
        if (!isBubble && ExShow.Shown is { } shown && shown.Get<MapObject>() != null && (PointRayContainsObject(shown) || FindByShape(ray).Contains(shown)))
            return seen != null && seen.Transform.IsChildOf(shown.Transform) ? seen : shown;
        return seen;
    }

    /// <summary>While only some objects accept taps, a press on one of them picks it, wherever it is in the stack.</summary>
    static SceneObject FindAllowed(Ray ray)
    {
        foreach (var hit in RaycastAll(ray, LayersManager.clicker))
            if (!GameCamera.CheckUIClickBlocked(hit.SceneObject, true))
                return hit.SceneObject;
        return Array.Find([.. GetScreenPointObjects(ray), .. FindByShape(ray)], static found => !GameCamera.CheckUIClickBlocked(found, true));
    }

    /// <summary>All things whose boxes the ray meets, whether or not they can be seen there.</summary>
    static List<SceneObject> FindByShape(Ray ray, int depth = 0)
    {
        var found = new List<SceneObject>();
        foreach (var hit in RaycastAll(ray, LayersManager.clickable))
            found.Add(hit.SceneObject);
        foreach (var mapObject in Instance.GetObjects(GameCamera.PointRaycast(ray), depth))
            found.Add(mapObject.gameObject);
        return found;
    }

    public static SceneObject GetScreenPointCollider() => GetScreenPointCollider(PointerRay);

    /// <summary>Returns the shape that takes a tap, preferring one other than the last.</summary>
    public static SceneObject GetScreenPointCollider(Ray ray)
    {
        SceneObject found = null;
        foreach (var layers in (ReadOnlySpan<int>)[LayersManager.clicker, LayersManager.clickable | LayersManager.area])
        {
            foreach (var hit in RaycastAll(ray, layers))
                if (!IsFoundByPicture(hit.SceneObject) && (found == null || found == lastTarget))
                    found = hit.SceneObject;
            if (found != null)
                break;
        }
        return found;
    }

    public static SceneObject GetScreenPointMapObject(int depth = 0) => GetScreenPointMapObject(PointerRay, depth);

    /// <summary>Returns the object on the cell there.</summary>
    public static SceneObject GetScreenPointMapObject(Ray ray, int depth = 0) => FindOnCell(ray) is var found && depth < found.Count ? found[depth] : null;

    public static SceneObject GetScreenPointObject(int depth = 0) => GetScreenPointObject(PointerRay, depth);

    /// <summary>Returns the nearest shape there, or else the object on the cell. By pictures, it returns what a tap there reaches.</summary>
    /// <param name="depth">The number of objects to skip.</param>
    public static SceneObject GetScreenPointObject(Ray ray, int depth = 0)
    {
        if (Instance.picksSeenThings)
            return GetScreenPointObjects(ray, depth) is [var first, ..] ? first : null;
        foreach (var layers in (ReadOnlySpan<int>)[LayersManager.clicker, LayersManager.clickable | LayersManager.area])
        {
            var nearest = new Hit { Distance = float.MaxValue };
            foreach (var hit in RaycastAll(ray, layers))
                if (hit.Distance < nearest.Distance)
                    nearest = hit;
            if (nearest.Shape != null)
                return nearest.SceneObject;
        }
        return GetScreenPointMapObject(ray, depth);
    }

    /// <summary>Returns all objects under the pointer: the shapes, then what is on the cell. By pictures, what a tap reaches comes first.</summary>
    /// <param name="depth">The number of objects on the cell to skip; by pictures, of all objects.</param>
    public static SceneObject[] GetScreenPointObjects(int depth = 0) => GetScreenPointObjects(PointerRay, depth);

    public static SceneObject[] GetScreenPointObjects(Ray ray, int depth = 0)
    {
        if (!Instance.picksSeenThings)
            return [.. FindByShape(ray, depth)];
        List<SceneObject> found = [.. SeenThings.Find(ray)];
        foreach (var hit in RaycastAll(ray, LayersManager.clicker | LayersManager.clickable | LayersManager.area))
            if (!SeenThings.HasPicture(hit.SceneObject))
                found.Add(hit.SceneObject);
        found.AddRange(FindOnCell(ray));
        found.RemoveRange(0, Math.Min(depth, found.Count));
        return [.. found];
    }

    /// <summary>The hits are unordered and valid only until the next call.</summary>
    public static ReadOnlySpan<Hit> RaycastAll(Ray ray, int layerMask) =>
        RaycastResults.AsSpan(0, Picking.Raycast(ray, RaycastResults, MaxRaycastDistance, layerMask));

    /// <summary>Whether an object or one of its descendants is under the pointer, even if others hide it.</summary>
    public static bool PointRayContainsObject(SceneObject obj)
    {
        if (obj == null)
            return false;
        foreach (var found in GetScreenPointObjects())
            if (found.Transform.IsChildOf(obj.Transform))
                return true;
        return false;
    }

    static bool IsFoundByPicture(SceneObject thing) => Instance.picksSeenThings && SeenThings.HasPicture(thing);

    static List<SceneObject> FindOnCell(Ray ray)
    {
        var found = Instance.GetObjects(GameCamera.PointRaycast(ray)).ConvertAll(static one => one.gameObject);
        found.RemoveAll(IsFoundByPicture);
        return found;
    }

    static bool IsOnLastSpot(Ray ray) => Vector3.DistanceSquared(GameCamera.PointRaycast(ray), lastSpot) <= SpotSize * SpotSize;

    /// <summary>When and where a press was.</summary>
    public struct ClickInfo(double time, Vector2 screenPoint)
    {
        public double Time = time;
        public Vector2 ScreenPoint = screenPoint;

        public readonly bool IsValidDoubleClick(ref ClickInfo newInfo)
        {
            var reach = Pointer.Dpi * DoubleClickDistancePerDPI;
            return Time > 0 && Math.Abs(Time - newInfo.Time) <= DoubleClickTime
                && Vector2.DistanceSquared(ScreenPoint, newInfo.ScreenPoint) <= reach * reach;
        }
    }
}
