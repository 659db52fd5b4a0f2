namespace Vantor.Engine;

/// <summary>The few small words that belong to an object itself: where it is, whether it is active, its layer and tag.</summary>
static class ObjectWords
{
    static readonly Dictionary<string, Vector4> anchors = new()
    {
        ["center"] = new(0.5f, 0.5f, 0.5f, 0.5f), ["top"] = new(0.5f, 1, 0.5f, 1), ["bottom"] = new(0.5f, 0, 0.5f, 0),
        ["left"] = new(0, 0.5f, 0, 0.5f), ["right"] = new(1, 0.5f, 1, 0.5f),
        ["top-left"] = new(0, 1, 0, 1), ["top-right"] = new(1, 1, 1, 1), ["bottom-left"] = new(0, 0, 0, 0), ["bottom-right"] = new(1, 0, 1, 0),
        ["wide"] = new(0, 0.5f, 1, 0.5f), ["top-wide"] = new(0, 1, 1, 1), ["bottom-wide"] = new(0, 0, 1, 0),
        ["tall"] = new(0.5f, 0, 0.5f, 1), ["left-tall"] = new(0, 0, 0, 1), ["right-tall"] = new(1, 0, 1, 1),
        ["all"] = new(0, 0, 1, 1),
    };

    public static void Apply(ObjectPlan plan, SceneObject made, DataReader reader)
    {
        // A rectangle without words covers its parent.
        if (made.Transform is RectTransform rect && plan.Word("rect") == null)
            Fill(rect, default);
        foreach (var word in plan.Words)
            switch (word.Key)
            {
                case "rect" or "place":
                    PlaceInOrder(made.Transform, word.Key, word.Value, reader);
                    break;
                case "active" when Read<bool>(reader, word.Value, word.Key) is { } active:
                    made.SetActive(active);
                    break;
                case "static" when Read<bool>(reader, word.Value, word.Key) is { } still:
                    made.IsStatic = still;
                    break;
                case "tag":
                    made.Tag = word.Value.Text;
                    break;
                case "layer":
                    SetLayer(made, word.Value);
                    break;
            }
    }

    static void SetLayer(SceneObject made, DataNode node)
    {
        int layer = int.TryParse(node.Text, out int number) ? number : Layers.Of(node.Text);
        if (layer is >= 0 and <= 31)
            made.Layer = layer;
        else
            DataProblems.Report(node, $"there is no layer '{node.Text}'");
    }

    /// <summary>`rect` words laid over earlier ones: a new way to place the rectangle drops what only the old way needed.</summary>
    public static DataNode Merge(DataNode under, DataNode over)
    {
        string[] dropped = over.Find("fill") != null ? ["anchor", "pivot", "at", "size"] : over.Find("anchor") != null || over.Find("size") != null ? ["fill"] : [];
        if (under.Kind == DataKind.Map)
            under = new DataNode(under.File, under.Line, under.Column) { Kind = DataKind.Map, Entries = under.Entries.FindAll(entry => Array.IndexOf(dropped, entry.Key) < 0) };
        return under.MergedWith(over);
    }

    /// <summary>Anchors and pivot come first: what the other words mean depends on them, not on the order in the text.</summary>
    static void PlaceInOrder(Transform transform, string word, DataNode words, DataReader reader)
    {
        foreach (var entry in words.Entries)
            if (entry.Key is "anchor")
                Place(transform, word, entry, reader);
        foreach (var entry in words.Entries)
            if (entry.Key is "pivot")
                Place(transform, word, entry, reader);
        foreach (var entry in words.Entries)
            if (entry.Key is not ("anchor" or "pivot"))
                Place(transform, word, entry, reader);
    }

    static void Place(Transform transform, string word, DataEntry entry, DataReader reader)
    {
        var node = entry.Value;
        var field = $"{word}.{entry.Key}";
        var rect = word == "rect" ? transform as RectTransform : null;
        switch (entry.Key)
        {
            case "turn" when Numbers(node, field, 3) is { } turn:
                // One number turns within the picture.
                transform.LocalEuler = turn.Length == 1 ? new(0, 0, turn[0]) : new(turn[0], turn[1], turn[2]);
                break;
            case "scale" when Numbers(node, field, 3) is { } scale:
                transform.LocalScale = scale.Length == 1 ? new(scale[0]) : new(scale[0], scale[1], scale[2]);
                break;
            case "at" when rect == null && Read<Vector3>(reader, node, field) is { } position:
                transform.LocalPosition = position;
                break;
            case "at" when rect != null && Read<Vector2>(reader, node, field) is { } position:
                rect.AnchoredPosition = position;
                break;
            case "size" when rect != null && Read<Vector2>(reader, node, field) is { } size:
                rect.SizeDelta = size;
                break;
            case "pivot" when rect != null && Read<Vector2>(reader, node, field) is { } pivot:
                rect.Pivot = pivot;
                break;
            case "anchor" when rect != null:
                SetAnchor(rect, node, field);
                break;
            case "fill" when rect != null && Numbers(node, field, 4) is { } edges:
                Fill(rect, edges.Length == 1 ? new(edges[0]) : new(edges[0], edges[1], edges[2], edges[3]));
                break;
            case "turn" or "scale" or "at" or "size" or "pivot" or "anchor" or "fill" when rect != null || entry.Key is "turn" or "scale" or "at":
                break;
            default:
                DataProblems.Report(new DataProblem(node.File, entry.Line, entry.Column, $"'{word}' has no '{entry.Key}'"
                    + NearestNames.Hint(entry.Key, rect == null ? ["at", "turn", "scale"] : ["anchor", "at", "size", "fill", "pivot", "turn", "scale"])));
                break;
        }
    }

    /// <summary>By name, or as the fractions of the parent: `0.5 1`, or `0 0 1 0.5` for lower left and upper right.</summary>
    static void SetAnchor(RectTransform rect, DataNode node, string field)
    {
        if (!anchors.TryGetValue(node.Text, out var anchor))
        {
            if (node.Text.Length > 0 && char.IsLetter(node.Text[0]))
            {
                DataProblems.Report(node, $"{field}: there is no '{node.Text}'{NearestNames.Hint(node.Text, anchors.Keys)}");
                return;
            }
            if (Numbers(node, field, 4, 2) is not { } parts)
                return;
            anchor = parts.Length == 2 ? new(parts[0], parts[1], parts[0], parts[1]) : new(parts[0], parts[1], parts[2], parts[3]);
        }
        rect.AnchorMin = new(anchor.X, anchor.Y);
        rect.AnchorMax = new(anchor.Z, anchor.W);
        rect.Pivot = (rect.AnchorMin + rect.AnchorMax) / 2;
    }

    /// <summary>Covers the parent but for an edge at the left, bottom, right and top.</summary>
    static void Fill(RectTransform rect, Vector4 edges)
    {
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = new(edges.X, edges.Y);
        rect.OffsetMax = new(-edges.Z, -edges.W);
    }

    static float[]? Numbers(DataNode node, string field, int count, int fewer = 1)
    {
        var parts = node.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        try
        {
            if (parts.Length == count || parts.Length == fewer)
                return Array.ConvertAll(parts, static part => (float)TextForms.Read(typeof(float), part));
        }
        catch (FormatException)
        {
            // Told below.
        }
        DataProblems.Report(node, $"{field}: '{node.Text}' must be {fewer} or {count} numbers");
        return null;
    }

    static T? Read<T>(DataReader reader, DataNode node, string field) where T : struct =>
        reader.Read(typeof(T), node, null, field) is T value ? value : null;
}
