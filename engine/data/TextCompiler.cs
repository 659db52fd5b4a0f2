namespace Vantor.Engine;

/// <summary>Writes all designer texts of a folder into one file that <see cref="CompiledTexts"/> reads.</summary>
public sealed class TextCompiler
{
    readonly Dictionary<string, int> indices = [];
    readonly MemoryStream strings = new(), index = new(), nodes = new();

    TextCompiler() { }

    /// <summary>Compiles what has changed in a content folder. Texts with invalid YAML are reported and skipped, so the game reports them again.</summary>
    public static void Compile(string folder, string target) => Compile(new ContentFiles(folder, target), target);

    internal static void Compile(ContentFiles files, string target)
    {
        var compiler = new TextCompiler();
        int count = 0;
        foreach (var path in files.All)
            if (ContentFiles.IsYaml(path) && files.TreeOfFile(path) is { } tree)
            {
                compiler.Add(path, files.StampOf(path), tree);
                count++;
            }
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(target))!);
        // The file is replaced atomically, so a game that starts meanwhile reads either the old or the new one.
        using (var file = File.Create(target + ".new"))
        {
            file.Write(CompiledTexts.Mark);
            Write(file, compiler.indices.Count);
            compiler.strings.WriteTo(file);
            Write(file, count);
            compiler.index.WriteTo(file);
            compiler.nodes.WriteTo(file);
            file.Write(CompiledTexts.Mark);
        }
        File.Move(target + ".new", target, overwrite: true);
    }

    void Add(string path, TextStamp stamp, DataNode tree)
    {
        WriteText(index, path);
        Write(index, stamp.Length);
        Write(index, stamp.Time);
        Write(index, nodes.Position);
        Write(tree, []);
    }

    void Write(DataNode node, List<DataNode> shared)
    {
        int known = node.IsShared ? shared.IndexOf(node) : -1;
        if (known >= 0)
        {
            nodes.WriteByte(CompiledTexts.Again);
            Write(nodes, known);
            return;
        }
        if (node.IsShared)
            shared.Add(node);
        nodes.WriteByte((byte)((int)node.Kind | (node.Tag != null ? CompiledTexts.HasTag : 0)
            | (node.IsQuoted ? CompiledTexts.IsQuoted : 0) | (node.IsShared ? CompiledTexts.IsShared : 0)));
        Write(nodes, node.Line);
        Write(nodes, node.Column);
        if (node.Tag != null)
            WriteText(nodes, node.Tag);
        if (node.Kind == DataKind.Text)
            WriteText(nodes, node.Text);
        if (node.Kind is not (DataKind.List or DataKind.Map))
            return;
        Write(nodes, node.Entries.Count);
        foreach (var entry in node.Entries)
        {
            if (node.Kind == DataKind.Map)
            {
                WriteText(nodes, entry.Key);
                Write(nodes, entry.Line);
                Write(nodes, entry.Column);
            }
            Write(entry.Value, shared);
        }
    }

    void WriteText(Stream into, string text)
    {
        if (!indices.TryGetValue(text, out int at))
        {
            indices[text] = at = indices.Count;
            var bytes = Encoding.UTF8.GetBytes(text);
            Write(strings, bytes.Length);
            strings.Write(bytes);
        }
        Write(into, at);
    }

    static void Write(Stream into, long value)
    {
        for (; value > 127; value >>= 7)
            into.WriteByte((byte)(value | 128));
        into.WriteByte((byte)value);
    }
}
