namespace Cloverfold.Tests;

/// <summary>A new player who knows nothing of the game: it reads on, taps what an arrow points at, and drags where the hand goes.</summary>
static class Pupil
{
    /// <summary>The pointer of a running lesson that is on the screen, or null.</summary>
    public static FloatingElement Pointer => SceneObject.All<FloatingElement>().Find(static pointer => pointer.GetTarget(0).IsShown);

    /// <summary>The text in the speaker's window, or null while that is closed.</summary>
    public static string Line => UITutorialInterface.IsOpen ? Play.Find("Panel/Speech/Text").Get<Text>().text : null;

    /// <summary>Follows the guidance until something is true. It fails when the game asks for nothing for a long time.</summary>
    /// <param name="beforeStep">Runs whenever the pupil is about to follow a pointer.</param>
    public static void Follow(Func<bool> until, Action beforeStep = null)
    {
        for (var (steps, idle) = (0, 0); !until(); steps++)
        {
            Assert.True(idle < 40 && steps < 600, $"The pupil is lost. The speaker says '{Line}', and open are: "
                + string.Join(", ", WindowBase.Opened.ConvertAll(static window => window.ObjectName)));
            if (Pointer != null)
            {
                WaitForRest();
                beforeStep?.Invoke();
            }
            idle = until() || Step() ? 0 : idle + 1;
            // A hint may have led it into a window in which nothing more is shown.
            if (idle == 10)
                Play.Press(Key.Escape);
            Play.Wait(0.5f);
        }
    }

    /// <summary>Goes on in a talk, a comic or an announcement. Returns false when none is open.</summary>
    public static bool Read()
    {
        if (Talks.GiveFirstAnswer())
            return true;
        if (WindowBase.Opened.FindLast(static window => window is not (UIDialog or UIFeedBase) && ButtonToGoOn(window) != null) is { } reading)
        {
            Play.Tap(SimulatedPlayer.PlaceOf(ButtonToGoOn(reading).SceneObject));
            return true;
        }
        if (GUIManager.IsWindowOpened<UIComics>())
        {
            Play.Tap(new Vector2(400, 300));
            return true;
        }
        return false;
    }

    /// <summary>Does the one thing that the screen asks for. Returns false when it asks for nothing.</summary>
    public static bool Step()
    {
        // Talks and announcements lie over everything else.
        if (Read())
            return true;
        if (Pointer is { } pointer)
        {
            var path = PathOf(pointer);
            var screen = new Rect(0, 0, GameLoop.ScreenSize.X, GameLoop.ScreenSize.Y);
            // While the map can be moved the player may drag it away, and has to drag it back.
            if (!GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.Move) && !path.TrueForAll(screen.Contains))
            {
                Hands.Reach(Map.DraggedObject is { } carried ? carried.transform.Position : pointer.Target.Position);
                path = PathOf(pointer);
            }
            Assert.All(path, point => Assert.True(screen.Contains(point), $"'{Line}' points off the screen."));
            if (path.Count == 1)
                Play.Tap(path[0]);
            else
                Drag(path);
            return true;
        }
        return false;
    }

    /// <summary>The points of the screen that the pointer visits.</summary>
    public static List<Vector2> PathOf(FloatingElement pointer)
    {
        var path = new List<Vector2>();
        for (var i = 0; i == 0 || pointer.GetTarget(i) != pointer.GetTarget(i - 1); i++)
            if (PointOf(pointer.GetTarget(i).Target) is var point && (path.Count == 0 || path[^1] != point))
                path.Add(point);
        return path;
    }

    public static void Drag(List<Vector2> path)
    {
        Play.Press(path[0]);
        for (var leg = 1; leg < path.Count; leg++)
            for (var step = 1; step <= 6; step++)
                Play.MoveTo(Vector2.Lerp(path[leg - 1], path[leg], step / 6f));
        Play.Wait(0.2f);
        Play.Release();
    }

    /// <summary>Waits until the camera and the pointer's target stand still.</summary>
    public static void WaitForRest()
    {
        for (var tries = 0; tries < 20 && Pointer != null; tries++)
        {
            var before = PathOf(Pointer)[^1];
            Play.Wait(0.2f);
            if (Pointer != null && Vector2.Distance(before, PathOf(Pointer)[^1]) < 1)
                return;
        }
    }

    /// <summary>An arrow over a thing on the map, or over its bubbles, means the thing, wherever that is seen.</summary>
    static Vector2 PointOf(Transform target)
    {
        if (target.SceneObject.GetAbove<BoltsLevel>() != null)
            return ClockTower.PlaceOf(target);
        if (target is RectTransform || target.SceneObject.GetAbove<EntityView>() is not { } view)
            return target is RectTransform ? SimulatedPlayer.PlaceOf(target.SceneObject) : World.OnScreen(target.Position);
        return Hands.VisiblePoint(view.Entity) ?? World.OnScreen(view.Transform.Position + new Vector3(0, view.Entity.Size.Y * 0.4f, 0));
    }

    static Button ButtonToGoOn(WindowBase window) =>
        window.SceneObject.GetAllBelow<Button>().Find(static button => button.Enabled && button.ObjectName is "Next" or "Ok" or "Button" or "Take");
}
