namespace Vantor.Engine;

/// <summary>A glyph of a text before lines are made. Lengths are parts of the font size.</summary>
struct ShapedGlyph
{
    /// <summary>None for white space that only takes room.</summary>
    public FontFace? Face;
    public ushort Glyph;

    /// <summary>The first character that it stands for, counted without tags.</summary>
    public int Char;

    /// <summary>It belongs to a script that runs from right to left.</summary>
    public bool Backwards;
    public float Advance;
    public Vector2 Offset;
}
