namespace Vantor.Engine;

/// <summary>One row of a graph's text while it is read. Each step takes the entries that it understands out of the row.</summary>
public sealed class GraphRow
{
    internal GraphRow(DataNode text, DataReader reader) => (Text, Reader, Remaining) = (text, reader, [.. text.Entries]);

    public DataNode Text { get; }
    public DataReader Reader { get; }

    /// <summary>True for a row without a class, which is a spoken line such as `marta happy: text_key`.</summary>
    public bool IsLine => Text.Tag == null && Text.Kind == DataKind.Map && Text.Entries.Count > 0;

    internal List<DataEntry> Remaining { get; }

    /// <summary>The names of the fields that were offered, for the hint after an unknown name.</summary>
    internal List<string> KnownNames { get; } = [];

    /// <summary>Removes the entry of that name and returns its value, or null.</summary>
    public DataNode? Take(string key)
    {
        KnownNames.Add(key);
        int index = Remaining.FindIndex(entry => entry.Key == key);
        if (index < 0)
            return null;
        var value = Remaining[index].Value;
        Remaining.RemoveAt(index);
        return value;
    }

    /// <summary>Takes the first entry of a spoken line. The first word is the speaker.</summary>
    public (string[] Words, DataNode Spoken) TakeLine()
    {
        var line = Remaining[0];
        Remaining.RemoveAt(0);
        return (line.Key.Split(' ', StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } words ? words : [""], line.Value);
    }

    /// <summary>Adds an entry as if the text had it, usually the target of a port.</summary>
    public void Add(string key, DataNode value) => Remaining.Add(new DataEntry(key, value.Line, value.Column, value));

    /// <summary>Reads a value. Returns the default after a mistake, which is reported.</summary>
    public T? Read<T>(DataNode text, string field) => Reader.Read(typeof(T), text, null, field) is T value ? value : default;

    /// <summary>Reads a list of answers or choices. The `next` of each becomes the target of its numbered port.</summary>
    public List<T> ReadBranches<T>(DataNode list, string portName) where T : class
    {
        var branches = new List<T>();
        if (list.Kind != DataKind.List || list.Entries.Count == 0)
            Report($"write at least one {portName}, as a list");
        foreach (var entry in list.Entries)
        {
            var text = entry.Value;
            if (Read<T>(text.Kind == DataKind.Map ? text.Only(static field => field.Key != "next") : text, portName) is not { } branch)
                continue;
            if (text.Find("next") is { } target)
                Add($"{portName} {branches.Count}", target);
            branches.Add(branch);
        }
        return branches;
    }

    /// <summary>Takes all entries that are stored fields of the target and reads them into it.</summary>
    public T Fill<T>(T target) where T : class
    {
        var type = target.GetType();
        foreach (var field in StoredFields.Of(type))
            KnownNames.Add(field.Name);
        Reader.ReadFields(target, Text.Only(entry => StoredFields.Find(type, entry.Key) != null && Remaining.Remove(entry)));
        return target;
    }

    /// <summary>Whether the row names a class of that kind.</summary>
    public bool Is<T>() => Text.Tag != null && StoredClasses.Find(Text.Tag, typeof(T), out _) != null;

    /// <summary>Makes an object of the row's class and fills its fields. Returns null after a mistake, which is reported.</summary>
    public T? Make<T>() where T : class
    {
        var problem = "a row names its class, as in !Class { }";
        if (Text.Tag == null || StoredClasses.Find(Text.Tag, typeof(T), out problem) is not { IsAbstract: false, ContainsGenericParameters: false } type)
        {
            Report(problem.Length > 0 ? problem : $"{Text.Tag} is only a base of other classes");
            return null;
        }
        return Fill((T)StoredType.Of(type).New());
    }

    public void Report(string problem) => DataProblems.Report(Text, problem);
}
