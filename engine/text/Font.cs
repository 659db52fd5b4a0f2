using SkiaSharp;

namespace Vantor.Engine;

/// <summary>A font with its styles. Characters that it lacks come from the fonts of the player's system.</summary>
[AssetHome("fonts")]
public sealed class Font : DataAsset
{
    static readonly Dictionary<(string Name, float Pen), FontFace> faces = [];

    readonly Dictionary<(int, bool), FontFace> others = [];
    FontFace? plain, bold;

    [Description("the names of its faces: one that comes with the game (Inter-Thin, Inter-Regular, Inter-Bold) or a family of the player's system")]
    public string Face = "Inter-Regular";
    public string BoldFace = "Inter-Bold";

    [Description("the width of a round pen that traces the letters, as a part of the font size; 0 leaves them as they are")]
    public float Pen, BoldPen;

    /// <summary>The default font.</summary>
    public static Font Regular => field != null ? field : field = AssetStore.Load<Font>("fonts/regular") is { } font ? font : AssetStore.Create<Font>();

    /// <summary>Announces characters that will be shown. The slow part of their first drawing, which is the same for all sizes, is done on another thread.</summary>
    public void Request(string characters, int size, FontStyle style = FontStyle.Normal) => FaceFor(' ', style).Prepare(characters);

    /// <summary>Returns the advance width of a character, without kerning.</summary>
    public float Advance(char character, int size, FontStyle style = FontStyle.Normal) => FaceFor(character, style).Advance(character) * size;

    /// <summary>The sum of the advances of all characters.</summary>
    public float Width(string text, int size, FontStyle style = FontStyle.Normal)
    {
        float width = 0;
        foreach (var rune in text.EnumerateRunes())
            width += FaceFor(rune.Value, style).Advance(rune.Value) * size;
        return width;
    }

    /// <summary>Returns the face for a character: this font's own or a system font. If none has it, this font shows its missing-glyph sign.</summary>
    internal FontFace FaceFor(int codepoint, FontStyle style)
    {
        bool isBold = (style & FontStyle.Bold) != 0;
        FontFace own = isBold ? bold ??= Open(BoldFace, BoldPen) : plain ??= Open(Face, Pen);
        if (own.Has(codepoint))
            return own;
        if (others.TryGetValue((codepoint, isBold), out FontFace? other))
            return other;
        return others[(codepoint, isBold)] = SystemFonts.Find(codepoint, isBold) ?? own;
    }

    FontFace Open(string name, float pen)
    {
        if (faces.TryGetValue((name, pen), out FontFace? face))
            return face;
        using var stream = typeof(Font).Assembly.GetManifestResourceStream(name + ".ttf");
        SKTypeface? typeface = stream != null ? SKTypeface.FromStream(stream) : SKFontManager.Default.MatchFamily(name);
        if (typeface != null)
            return faces[(name, pen)] = new(typeface, pen > 0 ? new RoundPen(typeface, pen) : null);
        EngineLog.Error($"The font {ObjectName} names a face that neither the game nor this system has: {name}. The game's own takes its place.", this);
        return faces[(name, pen)] = Open("Inter-Regular", 0);
    }
}
