namespace Vantor.SDK;

/// <summary>Cuts pieces out of a text with tags such as `&lt;b&gt;`, each with the tags that enclose it. Positions do not count tags.</summary>
sealed class TaggedText
{
    readonly List<PartInfo> parts = [];

    /// <summary>An invalid tag and everything after it count as letters, but belong to no piece.</summary>
    public TaggedText(string text)
    {
        var open = new List<string>();
        var start = 0;
        for (var at = text.IndexOf('<'); at >= 0; at = text.IndexOf('<', start))
        {
            AddPart(text[start..at], open);
            start = at;
            var end = text.IndexOf('>', at);
            if (end < 0 || !Take(text[at..(end + 1)], open))
            {
                Length += text.Length - start;
                return;
            }
            start = end + 1;
        }
        AddPart(text[start..], open);
    }

    public int Length { get; private set; }

    public string GetPart(int start, int length)
    {
        var end = start + length;
        var piece = new StringBuilder();
        var at = 0;
        foreach (var part in parts)
        {
            int from = Math.Max(start - at, 0), to = Math.Min(end - at, part.Text.Length);
            if (to > from)
                piece.Append(part.TagsBegin).Append(part.Text, from, to - from).Append(part.TagsEnd);
            at += part.Text.Length;
        }
        return piece.ToString();
    }

    void AddPart(string text, List<string> open)
    {
        if (text.Length == 0)
            return;
        var closing = new StringBuilder();
        for (var i = open.Count - 1; i >= 0; i--)
            closing.Append($"</{NameOf(open[i])}>");
        parts.Add(new PartInfo(text, string.Concat(open), closing.ToString()));
        Length += text.Length;
    }

    /// <summary>Opens or closes a tag. Returns false when it closes a tag that is not the innermost one.</summary>
    static bool Take(string tag, List<string> open)
    {
        if (!tag.StartsWith("</"))
        {
            open.Add(tag);
            return true;
        }
        if (open.Count == 0 || NameOf(open[^1]) != tag[2..^1])
            return false;
        open.RemoveAt(open.Count - 1);
        return true;
    }

    static string NameOf(string tag) => tag[1..tag.AsSpan().IndexOfAny('=', '>')];

    /// <summary>A run of letters under the same tags.</summary>
    readonly record struct PartInfo(string Text, string TagsBegin, string TagsEnd);
}
