namespace Cloverfold.Tests;

/// <summary>A camera that looks along +z, and sprites before it, each known by a number.</summary>
sealed class Stage
{
    readonly Sprite sprite = Sprite.Create(Texture.Create(8, 8), new Rect(0, 0, 8, 8), new Vector2(0.5f), 8);

    public Stage()
    {
        Drawing.Device = Device;
        Camera = new SceneObject("camera").Add<Camera>();
        Camera.Orthographic = true;
        Camera.Transform.Position = new Vector3(0, 0, -100);
    }

    public RecordingDevice Device { get; } = new();
    public Camera Camera { get; }

    public SpritePainter Add(int number, float depth = 0, int order = 0, SceneObject below = null)
    {
        var thing = new SceneObject("sprite " + number);
        if (below != null)
            thing.Transform.SetParent(below.Transform, false);
        thing.Transform.Position = new Vector3(0, 0, depth);
        var painter = thing.Add<SpritePainter>();
        painter.Sprite = sprite;
        painter.Color = new Color(number / 255f, 1, 1);
        painter.SortOrder = order;
        return painter;
    }

    /// <summary>The numbers of what a frame draws, from back to front.</summary>
    public List<int> Draw()
    {
        Device.Clear();
        GameLoop.Frame(0.02f);
        return [.. Device.Quads];
    }
}
