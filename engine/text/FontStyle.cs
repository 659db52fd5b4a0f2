namespace Vantor.Engine;

/// <summary>How the letters of a font are drawn.</summary>
[Flags]
public enum FontStyle { Normal = 0, Bold = 1, Italic = 2, BoldItalic = Bold | Italic }
