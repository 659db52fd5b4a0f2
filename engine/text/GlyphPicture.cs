namespace Vantor.Engine;

/// <summary>The rectangle of a glyph in the atlas and its offset from the pen, in pixels with y up.</summary>
readonly record struct GlyphPicture(int Left, int Bottom, int Width, int Height, Vector2 From, Vector2 To);
