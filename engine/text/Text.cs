namespace Vantor.Engine;

/// <summary>
/// Shows a text in its rectangle. Its glyphs are made for the size at which the text rests on the screen; while something
/// animates, they are scaled.
/// </summary>
public class Text : UiPainter
{
    /// <summary>How long the size on the screen must stay before the glyphs follow it, in seconds.</summary>
    const float RestTime = 0.1f;

    static readonly List<Text> s_unsharp = [], s_inWorld = [];
    static float s_zoom;

    [Stored("text")] string shown = "";

    // Pixels of the screen for a unit of this text: those that the glyphs were made for, and those last seen.
    float pixels, pixelsSeen, changedAt;

    /// <summary>What it says; none is the same as empty.</summary>
    public virtual string text
    {
        get => shown;
        set
        {
            value ??= "";
            if (shown == value) return;
            shown = value;
            MarkVertices();
            Layout.Mark(Transform);
        }
    }

    /// <summary>None stands for <see cref="Font.Regular"/>.</summary>
    [field: Stored] public Font Font { get => field != null ? field : Font.Regular; set => Change(ref field, value, andLayout: true); } = null!;

    /// <summary>The height of a line without its spacing, in canvas units, roughly.</summary>
    [field: Stored] public int FontSize { get; set => Change(ref field, Math.Max(value, 1), andLayout: true); } = 24;
    [field: Stored] public FontStyle Style { get; set => Change(ref field, value, andLayout: true); }

    /// <summary>The step from line to line, as a multiple of the font's own.</summary>
    [field: Stored] public float LineSpacing { get; set => Change(ref field, value, andLayout: true); } = 1;

    /// <summary>Tags such as `&lt;b&gt;` and `&lt;color=#RRGGBB&gt;` count; otherwise they are shown.</summary>
    [field: Stored] public bool RichText { get; set => Change(ref field, value, andLayout: true); } = true;

    /// <summary>Makes the font smaller, down to <see cref="LeastSize"/>, until the text fits into its rectangle.</summary>
    [field: Stored] public bool BestFit { get; set => Change(ref field, value); }
    [field: Stored] public int LeastSize { get; set => Change(ref field, value); } = 12;
    [field: Stored] public Anchor Align { get; set => Change(ref field, value); } = Anchor.Center;
    [field: Stored] public OverflowX OverflowX { get; set => Change(ref field, value, andLayout: true); }
    [field: Stored] public OverflowY OverflowY { get; set => Change(ref field, value); }

    public override Texture? MainTexture => GlyphAtlas.Texture;

    bool Wraps => OverflowX == OverflowX.Wrap;

    protected internal override float SizeFor(LayoutSize kind, int axis)
    {
        if (kind != LayoutSize.Preferred) return -1;
        TextLayout layout = TextLayout.Shared;
        layout.Take(shown, Font, Style, RichText);
        float widest = layout.Break(FontSize, axis == 1 && Wraps ? Area.Size.X : float.PositiveInfinity);
        return axis == 0 ? widest : layout.Height(FontSize, LineSpacing);
    }

    /// <summary>Where a caret stands before a character, in the text's own space.</summary>
    internal Rect CaretAt(int character) => Arrange(out int size).Caret(character, Area.Rect, Align, size, LineSpacing);

    protected override void OnPopulateMesh(VertexBuffer mesh)
    {
        if (shown.Length == 0) return;
        // A text that pops up begins tiny: until it rests, it is taken to end in its own size.
        if (Canvas is { } canvas)
        {
            bool isInWorld = canvas.Root.Mode == CanvasMode.World;
            if (isInWorld && !s_inWorld.Contains(this)) s_inWorld.Add(this);
            if (pixels == 0) pixels = isInWorld ? FindPixels() : canvas.Scale;
        }
        if (pixels <= 0) pixels = 1;
        Arrange(out int size).Write(mesh, Area.Rect, Align, size, LineSpacing, OverflowY == OverflowY.Truncate, Color, pixels);
    }

    /// <summary>Makes the lines that its rectangle asks for.</summary>
    TextLayout Arrange(out int size)
    {
        TextLayout layout = TextLayout.Shared;
        layout.Take(shown, Font, Style, RichText);
        Vector2 room = Area.Size;
        size = BestFit ? layout.Fit(Math.Min(LeastSize, FontSize), FontSize, room, LineSpacing, Wraps) : FontSize;
        layout.Break(size, Wraps ? room.X : float.PositiveInfinity);
        return layout;
    }

    /// <summary>Puts the zero of its mesh on a whole pixel, and notices when its size on the screen changes.</summary>
    internal override Matrix4x4 PlaceToDraw()
    {
        Matrix4x4 place = Transform.LocalToWorld;
        float now = FindPixels();
        if (MathF.Abs(now - pixels) > pixels * 0.002f)
        {
            Watch(now);
            return place;
        }
        if (Canvas is not { } canvas || canvas.Root is not { Mode: not CanvasMode.World } root || MathF.Abs(place.M12) > 1e-4f * place.M11) return place;
        // From the middle of the canvas, which is that of the window, in pixels.
        Matrix4x4 toCanvas = root.Transform.WorldToLocal;
        Vector2 middle = new Vector2(GameLoop.ScreenSize.X, GameLoop.ScreenSize.Y) / 2;
        Vector3 at = Vector3.Transform(place.Translation, toCanvas) * root.Scale;
        Vector2 pixel = new Vector2(at.X, at.Y) + middle;
        Vector2 shift = (new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) - pixel) / root.Scale;
        place.Translation += Vector3.TransformNormal(new(shift, 0), root.Transform.LocalToWorld);
        return place;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        s_inWorld.Remove(this);
    }

    /// <summary>Has all texts fetch their glyphs again.</summary>
    internal static void RenewAll()
    {
        foreach (Text text in SceneObject.All<Text>(hidden: true))
        {
            text.MarkMaterial();
            text.MarkVertices();
        }
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Start() => GameLoop.Add(FramePhase.Layout, 0, SharpenRested);

    static void SharpenRested()
    {
        // Texts of the world do not move when the camera comes nearer, but grow on the screen.
        if (s_inWorld.Count > 0 && Camera.Main is { } camera && camera.PixelHeight / camera.Size is var zoom && zoom != s_zoom)
        {
            s_zoom = zoom;
            foreach (Text text in s_inWorld) text.Watch(text.FindPixels());
        }
        for (int i = s_unsharp.Count - 1; i >= 0; i--)
        {
            Text text = s_unsharp[i];
            float now = text != null && text.IsActiveAndEnabled ? text.FindPixels() : 0;
            if (now > 0 && now != text!.pixelsSeen) (text.pixelsSeen, text.changedAt) = (now, FrameTime.RealNow);
            if (now > 0 && FrameTime.RealNow - text!.changedAt < RestTime) continue;
            s_unsharp.RemoveAt(i);
            if (text == null) continue;
            text.pixelsSeen = 0;
            if (now <= 0 || now == text.pixels) continue;
            text.pixels = now;
            text.MarkVertices();
        }
    }

    void Watch(float now)
    {
        if (pixelsSeen != 0) return;
        (pixelsSeen, changedAt) = (now, FrameTime.RealNow);
        s_unsharp.Add(this);
    }

    /// <summary>Pixels of the screen for a unit of this text, as it now stands.</summary>
    float FindPixels()
    {
        if (Canvas is not { } canvas) return pixels;
        canvas = canvas.Root;
        float scale = HeightOf(Transform.LocalToWorld);
        if (canvas.Mode != CanvasMode.World) return scale / HeightOf(canvas.Transform.LocalToWorld) * canvas.Scale;
        if (canvas.ViewCamera is not { } camera) return pixels;
        float height = camera.Orthographic ? camera.Size : MathF.Tan(camera.FieldOfView * MathF.PI / 360) * Vector3.Distance(camera.Transform.Position, Transform.Position);
        return scale * camera.PixelHeight / (2 * height);
    }

    static float HeightOf(in Matrix4x4 place) => new Vector3(place.M21, place.M22, place.M23).Length();
}
