namespace Vantor.SDK;

/// <summary>Adds fields to a text of the content folder without changing anything else in it.</summary>
sealed class DesignerText
{
    readonly string path;
    readonly string text, lineEnd;
    readonly List<int> lines = [0];
    readonly List<(int At, int Length, string Text)> changes = [];

    public DesignerText(string path)
    {
        this.path = path;
        text = File.ReadAllText(path);
        lineEnd = text.Contains("\r\n") ? "\r\n" : "\n";
        for (var i = 0; i < text.Length; i++)
            if (text[i] == '\n')
                lines.Add(i + 1);
    }

    /// <summary>Adds a field in front of the others of an object. The row is its entry in a map, if it stands in one.</summary>
    public void AddField(DataEntry? row, DataNode fields, string field)
    {
        var at = PlaceOf(fields.Line, fields.Column);
        // Insert after a class tag or an anchor.
        while (at < text.Length && text[at] is '!' or '&')
        {
            while (at < text.Length && !char.IsWhiteSpace(text[at]))
                at++;
            if (fields.Entries.Count > 0)
                while (at < text.Length && char.IsWhiteSpace(text[at]))
                    at++;
        }
        if (at < text.Length && text[at] == '{')
            Insert(at + 1, fields.Entries.Count > 0 ? $" {field}," : $" {field} ");
        else if (fields.Entries.Count > 0)
            InsertLine(fields.Entries[0], field);
        else if (row is { } named)
            Insert(text.IndexOf(':', PlaceOf(named.Line, named.Column) + named.Key.Length) + 1, $" {{ {field} }}");
        else
            Insert(text.Length, $"{lineEnd}{field}{lineEnd}");
    }

    /// <summary>Gives a field at the top of the text another value, or adds it in front of the last one.</summary>
    public void SetField(DataNode top, string name, string value)
    {
        if (top.Find(name) is { } field)
            changes.Add((PlaceOf(field.Line, field.Column), field.Text.Length, value));
        else
            InsertLine(top.Entries.Find(static entry => entry.Key == "entries"), $"{name}: {value}");
    }

    public void Save()
    {
        changes.Sort(static (a, b) => b.At.CompareTo(a.At));
        var changed = text;
        foreach (var (at, length, added) in changes)
            changed = changed.Remove(at, length).Insert(at, added);
        File.WriteAllText(path, changed);
    }

    void Insert(int at, string added) => changes.Add((at, 0, added));

    void InsertLine(DataEntry before, string line) =>
        Insert(lines[before.Line - 1], $"{new string(' ', before.Column - 1)}{line}{lineEnd}");

    int PlaceOf(int line, int column) => lines[line - 1] + column - 1;
}
