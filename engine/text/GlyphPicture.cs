namespace Vantor.Engine;

/// <summary>Where a glyph lies in the atlas, and where its picture stands from the pen: pixels, y upwards.</summary>
readonly record struct GlyphPicture(int Left, int Bottom, int Width, int Height, Vector2 From, Vector2 To);
