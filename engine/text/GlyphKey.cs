namespace Vantor.Engine;

/// <summary>Identifies a picture in the atlas: a glyph with its size, subpixel offset and outline. These are measured in quarters of a pixel.</summary>
readonly record struct GlyphKey(int Face, ushort Glyph, ushort Size, byte Shift, bool Slanted, ushort Rim);
