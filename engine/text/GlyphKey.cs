namespace Vantor.Engine;

/// <summary>
/// One picture in the atlas: a glyph at a size, moved by part of a pixel, with a rim or without.
/// Sizes, shifts and rims count in quarters of a pixel.
/// </summary>
readonly record struct GlyphKey(int Face, ushort Glyph, ushort Size, byte Shift, bool Slanted, ushort Rim);
