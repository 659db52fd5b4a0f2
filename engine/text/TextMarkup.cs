namespace Vantor.Engine;

/// <summary>
/// Parses the tags of a text: `&lt;b&gt;`, `&lt;i&gt;`, `&lt;u&gt;` and `&lt;color=#RRGGBB&gt;`, optionally with two more digits for the alpha.
/// Anything else stays as text.
/// </summary>
sealed class TextMarkup
{
    readonly List<char> open = [];
    readonly List<Color32> colors = [];

    /// <summary>The text without tags, and where each of its characters stands in the text.</summary>
    public readonly List<char> Plain = [];
    public readonly List<int> Source = [];
    public readonly List<TextSpan> Spans = [];

    public void Parse(string text, FontStyle style, bool hasTags)
    {
        Plain.Clear();
        Source.Clear();
        Spans.Clear();
        open.Clear();
        colors.Clear();
        Spans.Add(new() { Style = style });
        for (int i = 0; i < text.Length; i++)
        {
            if (hasTags && text[i] == '<')
            {
                int end = text.IndexOf('>', i);
                if (end > 0 && Take(text.AsSpan(i + 1, end - i - 1)))
                {
                    Look(style);
                    i = end;
                    continue;
                }
            }
            Plain.Add(text[i]);
            Source.Add(i);
        }
    }

    bool Take(ReadOnlySpan<char> tag)
    {
        switch (tag)
        {
            case "b" or "i" or "u":
                open.Add(tag[0]);
                return true;
            case "/b" or "/i" or "/u" or "/color":
                int last = open.LastIndexOf(tag[1]);
                if (last < 0)
                    return false;
                open.RemoveAt(last);
                if (tag[1] == 'c')
                    colors.RemoveAt(colors.Count - 1);
                return true;
        }
        if (!tag.StartsWith("color=#") || !Color.TryParse(tag[6..], out Color color))
            return false;
        open.Add('c');
        colors.Add(color);
        return true;
    }

    void Look(FontStyle style)
    {
        if (open.Contains('b'))
            style |= FontStyle.Bold;
        if (open.Contains('i'))
            style |= FontStyle.Italic;
        if (Spans[^1].Start == Plain.Count)
            Spans.RemoveAt(Spans.Count - 1);
        Spans.Add(new() { Start = Plain.Count, Style = style, Underlined = open.Contains('u'), Color = colors.Count > 0 ? colors[^1] : null });
    }
}
