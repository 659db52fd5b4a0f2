namespace Vantor.Engine;

/// <summary>What a quad of a text shows: enough to draw the same glyph again with a rim.</summary>
readonly record struct TextQuad(GlyphKey Key, GlyphPicture Picture)
{
    /// <summary>A plain bar, not a glyph.</summary>
    public bool IsBar => Key.Size == 0;
}
