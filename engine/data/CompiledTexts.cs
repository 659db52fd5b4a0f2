using System.IO;
using System.Text;

namespace Vantor.Engine;

/// <summary>All designer texts in one file that is read without parsing: each distinct string once, then the nodes.</summary>
sealed class CompiledTexts
{
    /// <summary>Opens every such file; the number changes with the format.</summary>
    internal static readonly byte[] Head = "designer texts 1\n"u8.ToArray();

    // The low bits of a node's first byte are its kind; this one stands for a shared node met before.
    internal const int Again = 7, KindBits = 7, HasTag = 8, IsQuoted = 16, IsShared = 32;

    readonly byte[] data;
    readonly int[] places;
    readonly string?[] strings;
    readonly Dictionary<string, (TextStamp Stamp, int Start)> files = [];
    int at = Head.Length;

    CompiledTexts(byte[] data)
    {
        this.data = data;
        places = new int[ReadNumber()];
        strings = new string?[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = at;
            int length = ReadNumber();
            at += length;
        }
        int count = ReadNumber();
        var starts = new List<(string, TextStamp, int)>();
        for (int i = 0; i < count; i++)
            starts.Add((ReadString(), new TextStamp(ReadLong(), ReadLong()), ReadNumber()));
        foreach (var (path, stamp, start) in starts)
            files[path] = (stamp, at + start);
    }

    public IEnumerable<string> Paths => files.Keys;

    /// <summary>The compiled texts; null when there are none, or they were made by another version of the game.</summary>
    public static CompiledTexts? Open(string file)
    {
        if (!File.Exists(file))
            return null;
        var data = File.ReadAllBytes(file);
        return data.AsSpan().StartsWith(Head) ? new CompiledTexts(data) : null;
    }

    public TextStamp StampOf(string path) => files.TryGetValue(path, out var file) ? file.Stamp : default;

    public DataNode Read(string path)
    {
        at = files[path].Start;
        return ReadNode(path, []);
    }

    DataNode ReadNode(string file, List<DataNode> shared)
    {
        int first = data[at++];
        if ((first & KindBits) == Again)
            return shared[ReadNumber()];
        var kind = (DataKind)(first & KindBits);
        int line = ReadNumber(), column = ReadNumber();
        var tag = (first & HasTag) != 0 ? ReadString() : null;
        var text = kind == DataKind.Text ? ReadString() : "";
        int count = kind is DataKind.List or DataKind.Map ? ReadNumber() : 0;
        var entries = count == 0 ? DataNode.NoEntries : new List<DataEntry>(count);
        var node = new DataNode(file, line, column)
        {
            Kind = kind, Tag = tag, Text = text, Entries = entries, IsQuoted = (first & IsQuoted) != 0, IsShared = (first & IsShared) != 0,
        };
        if (node.IsShared)
            shared.Add(node);
        for (int i = 0; i < count; i++)
            if (kind == DataKind.Map)
                entries.Add(new DataEntry(ReadString(), ReadNumber(), ReadNumber(), ReadNode(file, shared)));
            else
            {
                var item = ReadNode(file, shared);
                entries.Add(new DataEntry("", item.Line, item.Column, item));
            }
        return node;
    }

    string ReadString()
    {
        int index = ReadNumber();
        if (strings[index] is { } known)
            return known;
        int back = at;
        at = places[index];
        int length = ReadNumber();
        var text = Encoding.UTF8.GetString(data, at, length);
        at = back;
        return strings[index] = text;
    }

    int ReadNumber() => (int)ReadLong();

    long ReadLong()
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
