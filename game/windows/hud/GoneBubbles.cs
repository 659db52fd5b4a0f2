namespace Vantor.Game;

/// <summary>
/// Keeps a tap on a bubble that has just gone from what lies behind it. The thing below the bubble, and other bubbles, may take it. It begins at the
/// start, because it must see a tap on an animal before that passes it to its yard.
/// </summary>
[AtStart(StartPhase.BeforeFirstScene)]
static class GoneBubbles
{
    static readonly List<(Rect Box, IMapObject Thing, double Time)> all = [];

    static GoneBubbles()
    {
        GameCamera.ClickTransfer += KeepFromOthers;
        Map.GroundCovers.Add(static () => IsOnOneOf(null));
    }

    /// <param name="box">Its place on the screen.</param>
    /// <param name="thing">What it was over.</param>
    public static void Add(Rect box, IMapObject thing)
    {
        Forget();
        all.Add((box, thing, FrameTime.ExactNow));
    }

    static void Forget() => all.RemoveAll(static one => FrameTime.ExactNow - one.Time > PressGuard.GoneTime);

    static void KeepFromOthers(ref Transform target, bool isLongPress)
    {
        var tapped = target.SceneObject;
        if (!isLongPress && tapped.Layer != LayersManager.clickerLayer && IsOnOneOf(tapped.GetAbove<IMapObject>()))
            target = null;
    }

    /// <summary>Whether the pointer is where a bubble was over something else than the tapped thing.</summary>
    static bool IsOnOneOf(IMapObject tapped)
    {
        Forget();
        return all.Exists(one => one.Box.Contains(Pointer.Position) && !ReferenceEquals(one.Thing, tapped));
    }
}
