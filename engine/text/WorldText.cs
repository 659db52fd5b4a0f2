namespace Vantor.Engine;

/// <summary>A text that is drawn in the world like a sprite, at its object's position.</summary>
public sealed class WorldText : Painter
{
    /// <summary>Font units per world unit, as on canvases.</summary>
    const float UnitsPerWorldUnit = 100;

    readonly VertexBuffer mesh = new();
    float pixels;
    int atlas;
    bool isStale = true, isFilled;
    Vector2 size;

    [field: Stored] public string text { get; set => Change(ref field, value ?? ""); } = "";
    [field: Stored] public Color Color { get; set => Change(ref field, value); } = Color.White;

    [field: Stored, Description("none stands for Font.Regular")]
    public Font Font { get => field != null ? field : Font.Regular; set => Change(ref field, value); } = null!;
    [field: Stored] public FontStyle Style { get; set => Change(ref field, value); }

    [field: Stored, Description("100 make lines about one world unit high")]
    public int FontSize { get; set => Change(ref field, value); } = 24;

    /// <summary>The width and height of the text in its object's own units.</summary>
    public Vector2 Size
    {
        get
        {
            if (isStale)
                Measure();
            return size;
        }
    }

    public override Bounds Bounds => new Bounds(default, new(Size, 0)).Through(Transform.LocalToWorld);

    protected internal override void Draw(DrawList list)
    {
        // The glyph size is only approximate, because the steps between sizes are too small to see.
        Vector3 place = Transform.Position, line = list.View.Up * Transform.WorldScale.Y / UnitsPerWorldUnit;
        float exact = Vector2.Distance(list.View.ToPixels(place), list.View.ToPixels(place + line));
        float wanted = MathF.Pow(2, MathF.Round(MathF.Log2(Math.Max(exact, 0.01f)) * 3) / 3);
        if (!isFilled || wanted != pixels || atlas != GlyphAtlas.Version)
            Fill(wanted);
        if (list.Use(GlyphAtlas.Texture, SharedMaterial, Block))
            list.Add(mesh, Matrix4x4.CreateScale(1 / UnitsPerWorldUnit) * Transform.LocalToWorld);
    }

    void Fill(float pixels)
    {
        Measure();
        (this.pixels, isFilled) = (pixels, true);
        // A full atlas is cleared, which drops the glyphs written so far, so the text is then written again.
        do
        {
            atlas = GlyphAtlas.Version;
            mesh.Clear();
            TextLayout.Shared.Write(mesh, default, Anchor.Center, FontSize, 1, false, Color, pixels);
        }
        while (atlas != GlyphAtlas.Version);
    }

    void Measure()
    {
        TextLayout.Shared.Take(text, Font, Style, true);
        size = new Vector2(TextLayout.Shared.Break(FontSize), TextLayout.Shared.Height(FontSize, 1)) / UnitsPerWorldUnit;
        isStale = false;
    }

    new void Change<T>(ref T field, T value)
    {
        (isStale, isFilled) = (true, false);
        DrawUnit.Change(ref field, value);
    }
}
