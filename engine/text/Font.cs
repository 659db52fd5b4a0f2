using SkiaSharp;

namespace Vantor.Engine;

/// <summary>The letters of a text in their styles. Characters that a font lacks come from the fonts of the player's system.</summary>
public sealed class Font : EngineObject
{
    readonly FontFace plain, bold;
    readonly Dictionary<(int, bool), FontFace> others = [];

    Font(string name, FontFace plain, FontFace bold)
    {
        ObjectName = name;
        (this.plain, this.bold) = (plain, bold);
    }

    /// <summary>The game's font, and the same with every text in bold.</summary>
    public static Font Regular { get; }
    public static Font Bold { get; }

    static Font()
    {
        FontFace plain = Embedded("Inter-Regular.ttf"), bold = Embedded("Inter-Bold.ttf");
        Regular = new("regular", plain, bold);
        Bold = new("bold", bold, bold);
    }

    /// <summary>The font that designer data calls by a name.</summary>
    public static Font? Find(string name) => name switch
    {
        "regular" => Regular,
        "bold" => Bold,
        _ => null,
    };

    /// <summary>Announces characters that will be shown. Only a hint: glyphs are made in no time when first drawn.</summary>
    public void Request(string characters, int size, FontStyle style = FontStyle.Normal) { }

    /// <summary>How far the next character stands from this one, neighbours apart.</summary>
    public float Advance(char character, int size, FontStyle style = FontStyle.Normal) =>
        Face(character, style).Advance(character) * size;

    /// <summary>The sum of the advances of all characters.</summary>
    public float Width(string text, int size, FontStyle style = FontStyle.Normal)
    {
        float width = 0;
        foreach (var rune in text.EnumerateRunes()) width += Face(rune.Value, style).Advance(rune.Value) * size;
        return width;
    }

    /// <summary>The face that shows a character: this font's own, one of the system, or its own mark for an unknown one.</summary>
    internal FontFace Face(int codepoint, FontStyle style)
    {
        bool isBold = (style & FontStyle.Bold) != 0;
        FontFace own = isBold ? bold : plain;
        if (own.Has(codepoint)) return own;
        if (others.TryGetValue((codepoint, isBold), out FontFace? other)) return other;
        return others[(codepoint, isBold)] = SystemFonts.Find(codepoint, isBold) ?? own;
    }

    static FontFace Embedded(string file)
    {
        using var stream = typeof(Font).Assembly.GetManifestResourceStream(file)!;
        return new(SKTypeface.FromStream(stream));
    }
}
