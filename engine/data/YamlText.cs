using YamlDotNet.Core;
using YamlDotNet.Core.Events;

namespace Vantor.Engine;

/// <summary>Reads one designer text into nodes that know their line and column.</summary>
sealed class YamlText
{
    readonly string file;
    readonly Parser parser;
    readonly Dictionary<string, DataNode> anchors = [];
    readonly List<DataProblem> problems;

    YamlText(string file, TextReader text, List<DataProblem> problems)
    {
        this.file = file;
        this.problems = problems;
        parser = new Parser(new Scanner(text, skipComments: true));
    }

    /// <summary>Returns the text's content, or reports the problem and returns null if it is not valid YAML.</summary>
    public static DataNode? Read(string file, TextReader text)
    {
        var problems = new List<DataProblem>();
        var content = Read(file, text, problems);
        problems.ForEach(DataProblems.Report);
        return content;
    }

    /// <summary>Parses a text and returns null if it is not valid YAML. It may run on any thread, so problems are collected and not reported.</summary>
    public static DataNode? Read(string file, TextReader text, List<DataProblem> problems)
    {
        try
        {
            return new YamlText(file, text, problems).ReadDocument();
        }
        catch (YamlException e)
        {
            problems.Add(new DataProblem(file, (int)e.Start.Line, (int)e.Start.Column, $"this is no valid YAML: {e.Message}"));
            return null;
        }
        catch (InvalidOperationException)
        {
            // The parser throws this, without a position, for some lists in brackets.
            problems.Add(new DataProblem(file, 0, 0, "this is no valid YAML: a list in brackets is not closed, or its next line is not indented"));
            return null;
        }
    }

    DataNode ReadDocument()
    {
        parser.Consume<StreamStart>();
        if (parser.Accept<StreamEnd>(out _))
            return new DataNode(file, 1, 1) { Kind = DataKind.Empty };
        parser.Consume<DocumentStart>();
        var node = ReadNode();
        parser.Consume<DocumentEnd>();
        if (parser.Accept<DocumentStart>(out var second))
            problems.Add(new DataProblem(file, (int)second.Start.Line, 1, "a file holds one asset; move what follows this --- to a file of its own"));
        return node;
    }

    DataNode ReadNode()
    {
        var line = (int)parser.Current!.Start.Line;
        var column = (int)parser.Current.Start.Column;
        if (parser.TryConsume<AnchorAlias>(out var alias))
            return anchors.TryGetValue(alias.Value.Value, out var named) ? named : throw new YamlException(alias.Start, alias.End, $"no &{alias.Value.Value} stands before this");
        if (parser.TryConsume<Scalar>(out var scalar))
            return Keep(scalar, ReadScalar(scalar, line, column));

        bool isMap = parser.Accept<MappingStart>(out _);
        var start = parser.Consume<NodeEvent>();
        var entries = new List<DataEntry>();
        // The node is stored before its content is read, because a child may refer to its ancestor.
        var node = Keep(start, new DataNode(file, line, column)
        {
            Kind = isMap ? DataKind.Map : DataKind.List, Tag = TagOf(start), IsShared = !start.Anchor.IsEmpty, Entries = entries,
        });
        if (isMap)
            ReadEntries(entries);
        else
            while (!parser.TryConsume<SequenceEnd>(out _))
            {
                var item = ReadNode();
                entries.Add(new DataEntry("", item.Line, item.Column, item));
            }
        return node;
    }

    void ReadEntries(List<DataEntry> entries)
    {
        var lines = new Dictionary<string, int>();
        while (!parser.TryConsume<MappingEnd>(out _))
        {
            if (!parser.TryConsume<Scalar>(out var key))
                throw new YamlException(parser.Current!.Start, parser.Current.End, "a name must stand here");
            var entry = new DataEntry(key.Value, (int)key.Start.Line, (int)key.Start.Column, ReadNode());
            if (lines.TryAdd(entry.Key, entry.Line))
                entries.Add(entry);
            else
                problems.Add(new DataProblem(file, entry.Line, entry.Column, $"'{entry.Key}' stands here a second time, first in line {lines[entry.Key]}; this one is ignored"));
        }
    }

    DataNode ReadScalar(Scalar scalar, int line, int column)
    {
        var tag = TagOf(scalar);
        bool isPlain = scalar.Style == ScalarStyle.Plain;
        // A class alone, `!TutorialActionPause`, is an object with its default values.
        var kind = isPlain && scalar.Value.Length == 0 ? tag != null ? DataKind.Map : DataKind.Empty
            : isPlain && scalar.Value is "~" or "null" ? DataKind.None : DataKind.Text;
        return new DataNode(file, line, column) { Kind = kind, Text = scalar.Value, Tag = tag, IsQuoted = !isPlain, IsShared = !scalar.Anchor.IsEmpty };
    }

    DataNode Keep(NodeEvent written, DataNode node)
    {
        if (!written.Anchor.IsEmpty)
            anchors[written.Anchor.Value] = node;
        return node;
    }

    static string? TagOf(NodeEvent node) => node.Tag.IsEmpty || node.Tag.IsNonSpecific ? null : node.Tag.Value.TrimStart('!');
}
