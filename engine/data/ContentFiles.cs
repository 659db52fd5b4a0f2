using System.IO;

namespace Vantor.Engine;

/// <summary>The files of the content folder. Texts come from the compiled file where it is as new as they are.</summary>
sealed class ContentFiles
{
    public const string TextEnding = ".yaml";

    // Without its ending a path may mean several files: a picture and the text about it.
    readonly Dictionary<string, List<string>> byPath = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, string> exact = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, DataNode?> trees = [];
    readonly CompiledTexts? compiled;

    public ContentFiles(string folder, string? compiledFile)
    {
        Folder = Path.GetFullPath(folder);
        compiled = compiledFile != null && File.Exists(compiledFile) ? CompiledTexts.Open(compiledFile) : null;
        if (Directory.Exists(Folder))
            foreach (var file in new DirectoryInfo(Folder).EnumerateFiles("*", SearchOption.AllDirectories))
            {
                var path = Path.GetRelativePath(Folder, file.FullName).Replace('\\', '/');
                if (!file.Name.StartsWith('.'))
                    Add(path, TextStamp.Of(file));
            }
        // A copy of the game without the texts lives on the compiled ones alone.
        if (byPath.Count == 0 && compiled != null)
            foreach (var path in compiled.Paths)
                Add(path, compiled.StampOf(path));
    }

    public string Folder { get; }

    /// <summary>All paths with their endings, in order.</summary>
    public List<string> All { get; } = [];

    readonly Dictionary<string, TextStamp> stamps = [];

    public List<string>? At(string pathWithoutEnding) => byPath.GetValueOrDefault(pathWithoutEnding);

    /// <summary>The path as the file itself spells it, or null.</summary>
    public string? Exactly(string pathWithEnding) => exact.GetValueOrDefault(pathWithEnding);

    /// <summary>The content of a designer text; null when there is none or it is broken, which is told once.</summary>
    public DataNode? Tree(string path)
    {
        if (trees.TryGetValue(path, out var tree))
            return tree;
        if (Exactly(path) is not { } file)
            return null;
        if (compiled != null && compiled.StampOf(file) == stamps[file])
            tree = compiled.Read(file);
        else
            using (var text = new StreamReader(Path.Combine(Folder, file)))
                tree = YamlText.Read(file, text);
        return trees[path] = tree;
    }

    public IEnumerable<string> PathsWithoutEnding => byPath.Keys;

    public TextStamp StampOf(string path) => stamps[path];

    void Add(string path, TextStamp stamp)
    {
        stamps[path] = stamp;
        exact[path] = path;
        int at = All.BinarySearch(path, StringComparer.Ordinal);
        All.Insert(at < 0 ? ~at : at, path);
        var key = path[..^Path.GetExtension(path).Length];
        if (!byPath.TryGetValue(key, out var files))
            byPath[key] = files = [];
        files.Add(path);
    }
}
