namespace Vantor.Engine;

/// <summary>Describes a quad of a text, so that its glyph can be drawn again as an outline.</summary>
readonly record struct TextQuad(GlyphKey Key, GlyphPicture Picture)
{
    /// <summary>A plain bar, not a glyph.</summary>
    public bool IsBar => Key.Size == 0;
}
