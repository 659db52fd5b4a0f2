namespace Vantor.Engine;

/// <summary>The glyphs of a line, and its width without the white space at its end.</summary>
readonly record struct TextLine(int Start, int End, float Width);
