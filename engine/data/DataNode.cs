namespace Vantor.Engine;

/// <summary>One value of a designer text, with the place where it was written.</summary>
public sealed class DataNode(string file, int line, int column)
{
    internal static readonly List<DataEntry> NoEntries = [];

    public string File { get; } = file;
    public int Line { get; } = line;
    public int Column { get; } = column;
    public DataKind Kind { get; init; }
    public string Text { get; init; } = "";

    /// <summary>The class written as `!Class`, or null.</summary>
    public string? Tag { get; init; }

    /// <summary>The value is in quotes, so it is a string even if it looks like a number.</summary>
    public bool IsQuoted { get; init; }

    /// <summary>The value has a YAML anchor, so all its aliases share one object.</summary>
    public bool IsShared { get; init; }

    /// <summary>Entries of a map or items of a list, in the order written.</summary>
    public List<DataEntry> Entries { get; init; } = NoEntries;

    public DataNode? Find(string key)
    {
        foreach (var entry in Entries)
            if (entry.Key == key)
                return entry.Value;
        return null;
    }

    /// <summary>The same value with other entries.</summary>
    public DataNode With(List<DataEntry> entries) => new(File, Line, Column) { Kind = Kind, Tag = Tag, IsShared = IsShared, Entries = entries };

    /// <summary>A map at the same place with only the entries that pass the test.</summary>
    public DataNode Only(Predicate<DataEntry> keep) => new(File, Line, Column) { Kind = DataKind.Map, Entries = Entries.FindAll(keep) };

    /// <summary>A text at the same place, for reading one word of a longer text.</summary>
    public DataNode WithText(string text) => new(File, Line, Column) { Kind = DataKind.Text, Text = text };

    /// <summary>Returns these entries merged with those of <paramref name="over"/>, field by field. A list or a string replaces the old value.</summary>
    public DataNode MergedWith(DataNode over)
    {
        if (Kind != DataKind.Map || over.Kind != DataKind.Map || (over.Tag != null && over.Tag != Tag))
            return over;
        var merged = new List<DataEntry>(Entries);
        foreach (var entry in over.Entries)
        {
            int at = merged.FindIndex(known => known.Key == entry.Key);
            if (at < 0)
                merged.Add(entry);
            else
                merged[at] = entry with { Value = merged[at].Value.MergedWith(entry.Value) };
        }
        return new DataNode(over.File, over.Line, over.Column) { Kind = DataKind.Map, Tag = Tag, Entries = merged };
    }

    public override string ToString() => $"{File}:{Line}:{Column}";
}
