namespace Vantor.Engine;

/// <summary>
/// Shows a text in its rectangle. Its glyphs are rendered for the text's resting size on the screen, and are only scaled during animations.
/// </summary>
public class Text : UiPainter
{
    [Stored("text")] string shown = "";
    readonly TextSharpness sharpness;

    public Text() => sharpness = new(this);

    /// <summary>The text to show. Null is the same as an empty string.</summary>
    public virtual string text
    {
        get => shown;
        set
        {
            value ??= "";
            if (shown == value)
                return;
            shown = value;
            MarkVertices();
            Layout.Mark(Transform);
        }
    }

    [field: Stored, Description("none stands for Font.Regular")]
    public Font Font { get => field != null ? field : Font.Regular; set => Change(ref field, value, andLayout: true); } = null!;

    [field: Stored, Description("the height of a line without its spacing, in canvas units, roughly")]
    public int FontSize { get; set => Change(ref field, Math.Max(value, 1), andLayout: true); } = 24;
    [field: Stored] public FontStyle Style { get; set => Change(ref field, value, andLayout: true); }

    [field: Stored, Description("the step from line to line, as a multiple of the font's own")]
    public float LineSpacing { get; set => Change(ref field, value, andLayout: true); } = 1;

    [field: Stored, Description("tags such as `<b>` and `<color=#RRGGBB>` count; otherwise they are shown")]
    public bool RichText { get; set => Change(ref field, value, andLayout: true); } = true;

    [field: Stored, Description("makes the font smaller, down to LeastSize, until the text fits into its rectangle")]
    public bool BestFit { get; set => Change(ref field, value); }
    [field: Stored, Description("the smallest font size that BestFit may choose")]
    public int LeastSize { get; set => Change(ref field, value); } = 12;
    [field: Stored] public Anchor Align { get; set => Change(ref field, value); } = Anchor.Center;
    [field: Stored, Description("whether long lines wrap or run past the side edges")]
    public OverflowX OverflowX { get; set => Change(ref field, value, andLayout: true); }
    [field: Stored, Description("whether lines that do not fit are shown or cut off")]
    public OverflowY OverflowY { get; set => Change(ref field, value); }

    /// <summary>Returns a text from a player or a server in a form that can stand inside any other text without being read as tags.</summary>
    public static string Escape(string? typed) => (typed ?? "").Replace("<", "<\u200b").Replace(":", ":\u200b");

    public override Texture? MainTexture => GlyphAtlas.Texture;

    // Letters have a transparent margin.
    protected override bool HasHardEdges => false;

    bool Wraps => OverflowX == OverflowX.Wrap;

    protected internal override float SizeFor(LayoutSize kind, int axis)
    {
        if (kind != LayoutSize.Preferred)
            return -1;
        TextLayout layout = TextLayout.Shared;
        layout.Take(shown, Font, Style, RichText);
        float widest = layout.Break(FontSize, axis == 1 && Wraps ? Area.Size.X : float.PositiveInfinity);
        return axis == 0 ? widest : layout.Height(FontSize, LineSpacing);
    }

    /// <summary>The size of the letters, which <see cref="BestFit"/> may have made smaller than <see cref="FontSize"/>.</summary>
    public int ShownSize
    {
        get
        {
            Arrange(out int size);
            return size;
        }
    }

    /// <summary>The part of its own space that the lines take up.</summary>
    public Rect LettersRect
    {
        get
        {
            TextLayout layout = Arrange(out int size);
            var lines = new Vector2(Break(layout, size), layout.Height(size, LineSpacing));
            Vector2 corner = Area.Rect.Min + (Area.Size - lines) * Align.Point();
            return new(corner.X, corner.Y, lines.X, lines.Y);
        }
    }

    /// <summary>Where a caret stands before a character, in the text's own space.</summary>
    internal Rect CaretAt(int character) => Arrange(out int size).Caret(character, Area.Rect, Align, size, LineSpacing);

    /// <summary>The character nearest to a point of the text's own space, for a caret to stand before.</summary>
    internal int CharacterAt(Vector2 point) => Arrange(out int size).CharacterAt(point, Area.Rect, Align, size, LineSpacing);

    protected override void OnPopulateMesh(VertexBuffer mesh)
    {
        if (shown.Length == 0)
            return;
        sharpness.Begin();
        Arrange(out int size).Write(mesh, Area.Rect, Align, size, LineSpacing, OverflowY == OverflowY.Truncate, Color, sharpness.Pixels > 0 ? sharpness.Pixels : 1);
    }

    /// <summary>Breaks the text into lines that fit its rectangle.</summary>
    TextLayout Arrange(out int size)
    {
        TextLayout layout = TextLayout.Shared;
        layout.Take(shown, Font, Style, RichText);
        Vector2 room = Area.Size;
        size = BestFit ? layout.Fit(Math.Min(LeastSize, FontSize), FontSize, room, LineSpacing, Wraps) : FontSize;
        Break(layout, size);
        return layout;
    }

    float Break(TextLayout layout, int size) =>
        Wraps ? layout.BreakEvenly(size, Area.Size.X, isCentered: Align.Point().X == 0.5f) : layout.Break(size);

    internal override Matrix4x4 PlaceToDraw() => sharpness.Place();

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        sharpness.End();
    }

    /// <summary>Makes all texts request their glyphs again.</summary>
    internal static void RenewAll()
    {
        foreach (Text text in SceneObject.All<Text>(hidden: true))
        {
            text.MarkMaterial();
            text.MarkVertices();
        }
    }
}
