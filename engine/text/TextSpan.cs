namespace Vantor.Engine;

/// <summary>Characters of one look, up to the next span.</summary>
struct TextSpan
{
    /// <summary>The first character, counted without tags.</summary>
    public int Start;
    public FontStyle Style;
    public bool Underlined;

    /// <summary>None where the text's own colour holds.</summary>
    public Color32? Color;
}
