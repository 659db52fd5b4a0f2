namespace Vantor.Engine;

/// <summary>All designer texts in one file that is read without parsing: each distinct string once, then the nodes.</summary>
sealed class CompiledTexts
{
    /// <summary>This marker starts and ends the file, so a truncated file is detected. The number changes with the format and with the reading of YAML.</summary>
    internal static readonly byte[] Mark = "designer texts 3\n"u8.ToArray();

    // The low bits of a node's first byte hold its kind. The kind `Again` refers to a shared node that was read earlier.
    internal const int Again = 7, KindBits = 7, HasTag = 8, IsQuoted = 16, IsShared = 32;

    readonly byte[] data;
    readonly int[] places;

    // Several threads fill this without a lock. At worst, two of them create the same string.
    readonly string?[] strings;
    readonly Dictionary<string, (TextStamp Stamp, int Start)> files = [];

    CompiledTexts(byte[] data)
    {
        this.data = data;
        int at = Mark.Length;
        places = new int[ReadNumber(ref at)];
        strings = new string?[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = at;
            int length = ReadNumber(ref at);
            at += length;
        }
        var starts = new (string Path, TextStamp Stamp, int Start)[ReadNumber(ref at)];
        for (int i = 0; i < starts.Length; i++)
            starts[i] = (ReadString(ref at), new TextStamp(ReadLong(ref at), ReadLong(ref at)), ReadNumber(ref at));
        foreach (var file in starts)
            files[file.Path] = (file.Stamp, at + file.Start);
    }

    public IEnumerable<string> Paths => files.Keys;

    /// <summary>The compiled texts; null when there are none, or they are damaged or were made by another version of the game.</summary>
    public static CompiledTexts? Open(string file)
    {
        if (!File.Exists(file))
            return null;
        var data = File.ReadAllBytes(file);
        return data.Length > 2 * Mark.Length && data.AsSpan().StartsWith(Mark) && data.AsSpan().EndsWith(Mark) ? new CompiledTexts(data) : null;
    }

    public TextStamp StampOf(string path) => files.TryGetValue(path, out var file) ? file.Stamp : default;

    /// <summary>The content of a text; runs on any thread.</summary>
    public DataNode Read(string path)
    {
        int at = files[path].Start;
        return ReadNode(path, [], ref at);
    }

    DataNode ReadNode(string file, List<DataNode> shared, ref int at)
    {
        int first = data[at++];
        if ((first & KindBits) == Again)
            return shared[ReadNumber(ref at)];
        var kind = (DataKind)(first & KindBits);
        int line = ReadNumber(ref at), column = ReadNumber(ref at);
        var tag = (first & HasTag) != 0 ? ReadString(ref at) : null;
        var text = kind == DataKind.Text ? ReadString(ref at) : "";
        int count = kind is DataKind.List or DataKind.Map ? ReadNumber(ref at) : 0;
        var entries = count == 0 ? DataNode.NoEntries : new List<DataEntry>(count);
        var node = new DataNode(file, line, column)
        {
            Kind = kind, Tag = tag, Text = text, Entries = entries, IsQuoted = (first & IsQuoted) != 0, IsShared = (first & IsShared) != 0,
        };
        if (node.IsShared)
            shared.Add(node);
        for (int i = 0; i < count; i++)
            if (kind == DataKind.Map)
                entries.Add(new DataEntry(ReadString(ref at), ReadNumber(ref at), ReadNumber(ref at), ReadNode(file, shared, ref at)));
            else
            {
                var item = ReadNode(file, shared, ref at);
                entries.Add(new DataEntry("", item.Line, item.Column, item));
            }
        return node;
    }

    string ReadString(ref int at)
    {
        int index = ReadNumber(ref at);
        if (strings[index] is { } known)
            return known;
        int place = places[index], length = ReadNumber(ref place);
        return strings[index] = Encoding.UTF8.GetString(data, place, length);
    }

    int ReadNumber(ref int at) => (int)ReadLong(ref at);

    long ReadLong(ref int at)
    {
        long value = 0;
        for (int shift = 0; ; shift += 7)
        {
            byte next = data[at++];
            value |= (long)(next & 127) << shift;
            if (next < 128)
                return value;
        }
    }
}
