namespace Vantor.Engine;

/// <summary>
/// Simulates a player: it finds what is shown, taps, drags, scrolls and types while the game runs. It works the same with and without a real window.
/// </summary>
public sealed class SimulatedPlayer(HeadlessWindow window, Action<float> runFrame)
{
    /// <summary>The seconds that a frame takes. Longer frames make a long game cheaper to play.</summary>
    public float FrameLength { get; set; } = 1f / 60;

    /// <summary>Tells for how many more seconds the player reads something before he taps it.</summary>
    public Func<SceneObject, float>? ReadingTime { get; set; }

    /// <summary>The folder in which <see cref="Look"/> saves screenshots, or null to save none.</summary>
    public string? PictureFolder { get; set; }

    /// <summary>Lets the game run for some frames.</summary>
    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            runFrame(FrameLength);
    }

    /// <summary>Lets the game run for a while of its own time.</summary>
    public void Wait(float seconds) => Frames((int)MathF.Ceiling(seconds / FrameLength));

    /// <summary>Waits until something is shown, at most so many seconds.</summary>
    public SceneObject WaitFor(string target, float atMost = 10)
    {
        for (var left = atMost; left > 0 && Find(target) == null; left -= FrameLength)
            Frames(1);
        return Expect(target);
    }

    public void Tap(string target) => Tap(RestOf(target));

    public void Tap(Vector2 point)
    {
        Press(point);
        Release();
    }

    /// <summary>Presses and keeps holding.</summary>
    public void Press(Vector2 point)
    {
        MoveTo(point);
        window.PointerHeld = true;
        Frames(2);
    }

    public void Release()
    {
        window.PointerHeld = false;
        Frames(2);
    }

    public void MoveTo(Vector2 point)
    {
        window.PointerPosition = point;
        Frames(1);
    }

    public void Drag(string from, string to) => Drag(RestOf(from), RestOf(to));

    public void Drag(Vector2 from, Vector2 to)
    {
        const int steps = 10;
        Press(from);
        for (var i = 1; i <= steps; i++)
            MoveTo(Vector2.Lerp(from, to, (float)i / steps));
        // Hold still before the release, so that nothing keeps gliding.
        Wait(0.1f);
        Release();
    }

    /// <summary>Turns the wheel where the pointer is; above 0 away from the player.</summary>
    public void Turn(float steps)
    {
        window.Turn(steps);
        Frames(1);
    }

    public void Type(string text)
    {
        window.Type(text);
        Frames(1);
    }

    public void Press(Key key)
    {
        window.Press(key);
        Frames(1);
        window.Release(key);
        Frames(1);
    }

    /// <summary>Two fingers move from one distance in pixels to another, around a point.</summary>
    public void Pinch(Vector2 center, float from, float to)
    {
        const int steps = 10;
        for (var i = 0; i <= steps; i++)
        {
            var half = new Vector2(float.Lerp(from, to, (float)i / steps) / 2, 0);
            window.Touches.Clear();
            window.Touches.Add((0, center - half));
            window.Touches.Add((1, center + half));
            Frames(1);
        }
        window.Touches.Clear();
        Frames(1);
    }

    /// <summary>Saves a screenshot as NAME.png. Does nothing without a real window.</summary>
    public void Look(string name)
    {
        if (PictureFolder != null)
            App.SaveScreenshot(System.IO.Path.Combine(PictureFolder, name + ".png"));
    }

    public bool Shows(string target) => Find(target) != null;

    /// <summary>Finds the visible object with a name, a path or a text. Returns the topmost of several, or null.</summary>
    public SceneObject? Find(string target)
    {
        SceneObject? found = null;
        foreach (var transform in SceneObject.All<Transform>())
            if (IsMeant(transform.SceneObject, target))
                found = transform.SceneObject;
        return found;
    }

    /// <summary>
    /// Waits until the target stops moving and the player has read it, and returns its centre on the screen. If it never stops, returns its current
    /// position.
    /// </summary>
    public Vector2 RestOf(string target)
    {
        const int atMost = 120;
        var place = PlaceOf(target);
        for (var i = 0; i < atMost; i++)
        {
            Frames(1);
            var before = place;
            place = PlaceOf(target);
            if (place == before)
                break;
        }
        Read(Expect(target));
        return place;
    }

    /// <summary>Waits until the player has read what is shown.</summary>
    public void Read(SceneObject shown)
    {
        const float atMost = 2;
        for (var read = 0f; read < atMost && ReadingTime?.Invoke(shown) > 0; read += FrameLength)
            Frames(1);
    }

    /// <summary>Where on the screen the middle of something is.</summary>
    public Vector2 PlaceOf(string target) => PlaceOf(Expect(target));

    public static Vector2 PlaceOf(SceneObject shown)
    {
        var middle = Middle(shown);
        var canvas = shown.GetAbove<Canvas>();
        var camera = canvas != null ? canvas.ViewCamera : Camera.Main;
        // Without a camera a canvas lies on the window, where a unit is a pixel.
        if (camera != null)
            middle = camera.WorldToScreen(middle);
        else if (canvas == null)
            throw new InvalidOperationException("No camera shows anything.");
        return new Vector2(middle.X, middle.Y);
    }

    static Vector3 Middle(SceneObject shown)
    {
        if (shown.Transform is RectTransform area)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            area.Corners(corners);
            return (corners[0] + corners[2]) / 2;
        }
        // A world object is tapped on its hit shape, which is seldom centred on the object's position.
        var shape = shown.GetBelow<HitShape>();
        return shape != null ? shape.Bounds.Center : shown.Transform.Position;
    }

    SceneObject Expect(string target)
    {
        var found = Find(target);
        return found != null ? found : throw new InvalidOperationException(
            SceneObject.All<Transform>(hidden: true).Exists(one => IsMeant(one.SceneObject, target)) ? $"\"{target}\" is hidden."
                : $"Nothing \"{target}\" is shown{NearestNames.Hint(target[(target.LastIndexOf('/') + 1)..], Shown())}");
    }

    static bool IsMeant(SceneObject shown, string target)
    {
        if (shown.ObjectName == target || (shown.Get<Text>() is { } text && text.text == target))
            return true;
        if (!target.Contains('/'))
            return false;
        var names = target.Split('/');
        Transform? at = shown.Transform;
        for (var i = names.Length - 1; i >= 0; i--, at = at.Parent)
            if (at == null || at.SceneObject.ObjectName != names[i])
                return false;
        return true;
    }

    /// <summary>The names of all shown objects, and what their texts say.</summary>
    static HashSet<string> Shown()
    {
        var names = new HashSet<string>();
        foreach (var transform in SceneObject.All<Transform>())
            names.Add(transform.SceneObject.Get<Text>() is { } text ? text.text : transform.SceneObject.ObjectName);
        return names;
    }
}
