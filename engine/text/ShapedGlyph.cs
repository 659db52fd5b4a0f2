namespace Vantor.Engine;

/// <summary>A shaped glyph before line breaking. Lengths are fractions of the font size.</summary>
struct ShapedGlyph
{
    /// <summary>Null for white space.</summary>
    public FontFace? Face;
    public ushort Glyph;

    /// <summary>The first character that it stands for, counted without tags.</summary>
    public int Char;

    /// <summary>It belongs to a script that runs from right to left.</summary>
    public bool Backwards;
    public float Advance;
    public Vector2 Offset;
}
