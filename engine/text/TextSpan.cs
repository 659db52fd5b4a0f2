namespace Vantor.Engine;

/// <summary>A run of characters with the same style, up to the next span.</summary>
struct TextSpan
{
    /// <summary>The first character, counted without tags.</summary>
    public int Start;
    public FontStyle Style;
    public bool Underlined;

    /// <summary>Null means the text's own colour.</summary>
    public Color32? Color;
}
