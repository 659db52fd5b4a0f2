namespace Vantor.Engine;

/// <summary>Reads `rect: { anchor: top, at: 0 -20, size: 300 80 }` and `place: { at: 3 0 5, turn: 0 90 0 }`.</summary>
static class PlaceWords
{
    static readonly string[] placeWords = ["at", "turn", "scale"], rectWords = ["anchor", "pivot", "at", "size", "fill", "turn", "scale"];

    // Lower left and upper right, as fractions of the parent.
    static readonly Dictionary<string, Vector4> anchors = new()
    {
        ["center"] = new(0.5f, 0.5f, 0.5f, 0.5f), ["top"] = new(0.5f, 1, 0.5f, 1), ["bottom"] = new(0.5f, 0, 0.5f, 0),
        ["left"] = new(0, 0.5f, 0, 0.5f), ["right"] = new(1, 0.5f, 1, 0.5f),
        ["top-left"] = new(0, 1, 0, 1), ["top-right"] = new(1, 1, 1, 1), ["bottom-left"] = new(0, 0, 0, 0), ["bottom-right"] = new(1, 0, 1, 0),
        ["wide"] = new(0, 0.5f, 1, 0.5f), ["top-wide"] = new(0, 1, 1, 1), ["bottom-wide"] = new(0, 0, 1, 0),
        ["tall"] = new(0.5f, 0, 0.5f, 1), ["left-tall"] = new(0, 0, 0, 1), ["right-tall"] = new(1, 0, 1, 1),
        ["all"] = new(0, 0, 1, 1),
    };

    public static void Apply(Transform transform, string word, DataNode words)
    {
        if (words.Kind != DataKind.Map)
        {
            DataProblems.Report(words, word == "rect" ? "write rect: { anchor: top, at: 0 -20, size: 300 80 }" : "write place: { at: 3 0 5 }");
            return;
        }
        var rect = word == "rect" ? transform as RectTransform : null;
        // Anchor and pivot are read first, because the other keys depend on them.
        if (rect != null && words.Find("anchor") is { } anchor)
            SetAnchor(rect, anchor);
        if (rect != null && words.Find("pivot") is { } pivot && Read(pivot, "pivot", 2, 2, out var point) > 0)
            rect.Pivot = new(point.X, point.Y);
        foreach (var entry in words.Entries)
            if (Array.IndexOf(rect != null ? rectWords : placeWords, entry.Key) < 0)
                DataProblems.Report(new DataProblem(words.File, entry.Line, entry.Column, $"'{word}' has no '{entry.Key}'{NearestNames.Hint(entry.Key, rect != null ? rectWords : placeWords)}"));
            else
                Place(transform, rect, entry.Key, entry.Value);
    }

    /// <summary>Merges placement keys over earlier ones. A new way of placing the rectangle drops the keys that only the old way used.</summary>
    public static DataNode Merge(DataNode under, DataNode over)
    {
        string[] dropped = over.Find("fill") != null ? ["anchor", "pivot", "at", "size"] : over.Find("anchor") != null || over.Find("size") != null ? ["fill"] : [];
        if (dropped.Length > 0 && under.Kind == DataKind.Map)
            under = under.Only(entry => Array.IndexOf(dropped, entry.Key) < 0);
        return under.MergedWith(over);
    }

    /// <summary>Fills the parent, leaving a margin at the left, bottom, right and top.</summary>
    public static void Fill(RectTransform rect, Vector4 edges)
    {
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = new(edges.X, edges.Y);
        rect.OffsetMax = new(-edges.Z, -edges.W);
    }

    static void Place(Transform transform, RectTransform? rect, string word, DataNode node)
    {
        Vector4 read;
        switch (word)
        {
            // A single number is a rotation about z.
            case "turn" when Read(node, word, 3, 1, out read) is > 0 and var count:
                transform.LocalEuler = count == 1 ? new(0, 0, read.X) : new(read.X, read.Y, read.Z);
                break;
            case "scale" when Read(node, word, 3, 1, out read) is > 0 and var count:
                transform.LocalScale = count == 1 ? new(read.X) : new(read.X, read.Y, read.Z);
                break;
            case "at" when rect == null && Read(node, word, 3, 3, out read) > 0:
                transform.LocalPosition = new(read.X, read.Y, read.Z);
                break;
            case "at" when rect != null && Read(node, word, 2, 2, out read) > 0:
                rect.AnchoredPosition = new(read.X, read.Y);
                break;
            case "size" when rect != null && Read(node, word, 2, 2, out read) > 0:
                rect.SizeDelta = new(read.X, read.Y);
                break;
            case "fill" when rect != null && Read(node, word, 4, 1, out read) is > 0 and var count:
                Fill(rect, count == 1 ? new(read.X) : read);
                break;
        }
    }

    /// <summary>By name, or in fractions of the parent: `0.5 1`, or `0 0 1 0.5` for lower left and upper right.</summary>
    static void SetAnchor(RectTransform rect, DataNode node)
    {
        if (!anchors.TryGetValue(node.Text, out var anchor))
        {
            if (node.Text.Length > 0 && char.IsLetter(node.Text[0]))
                DataProblems.Report(node, $"anchor: there is no '{node.Text}'{NearestNames.Hint(node.Text, anchors.Keys)}");
            else if (Read(node, "anchor", 4, 2, out anchor) == 2)
                anchor = new(anchor.X, anchor.Y, anchor.X, anchor.Y);
        }
        rect.AnchorMin = new(anchor.X, anchor.Y);
        rect.AnchorMax = new(anchor.Z, anchor.W);
        rect.Pivot = (rect.AnchorMin + rect.AnchorMax) / 2;
    }

    /// <summary>Reads the numbers of a key, or its short form with fewer numbers. Returns how many were read, or 0 after a problem.</summary>
    static int Read(DataNode node, string word, int most, int fewer, out Vector4 numbers)
    {
        Span<float> read = stackalloc float[4];
        int count = 0;
        try
        {
            count = TextForms.ReadFloats(node.Text, read);
        }
        catch (FormatException)
        {
            // The problem is reported below.
        }
        numbers = new Vector4(read);
        if (count == most || count == fewer)
            return count;
        DataProblems.Report(node, $"{word}: '{node.Text}' must be {(fewer < most ? $"{fewer} or " : "")}{most} numbers");
        return 0;
    }
}
