using System.Collections.Concurrent;

namespace Vantor.Engine;

/// <summary>The files of the content folder. A text is read from the compiled file unless it has changed since the compilation.</summary>
sealed class ContentFiles
{
    const string TextEnding = ".yaml";

    // A path without an extension may match several files, such as a picture and its settings.
    readonly Dictionary<string, List<string>> byPath = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, string> exact = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, TextStamp> stamps = [];
    readonly HashSet<string> broken = [];
    readonly Dictionary<string, Type?> classes = [];
    readonly Predicate<string>? isLeftOut;

    // The references are weak, because the trees are no longer needed once their objects are built.
    readonly Dictionary<string, WeakReference<DataNode>> trees = [];
    readonly CompiledTexts? compiled;
    ConcurrentDictionary<string, (DataNode?, List<DataProblem>)>? parsed;

    /// <param name="isLeftOut">Returns true for the paths of files that are not part of the content.</param>
    public ContentFiles(string folder, string? compiledFile, Predicate<string>? isLeftOut = null)
    {
        Folder = Path.GetFullPath(folder);
        compiled = compiledFile != null ? CompiledTexts.Open(compiledFile) : null;
        this.isLeftOut = isLeftOut;
        Scan();
        // A copy of the game without the source texts uses only the compiled ones.
        if (byPath.Count == 0 && compiled != null)
            foreach (var path in compiled.Paths)
                Add(path, compiled.StampOf(path));
    }

    public string Folder { get; }

    /// <summary>All paths with their extensions, sorted.</summary>
    public List<string> All { get; } = [];

    public List<string>? At(string pathWithoutEnding) => byPath.GetValueOrDefault(pathWithoutEnding);

    /// <summary>Returns the path in the letter case of the real file, or null.</summary>
    public string? Exactly(string pathWithEnding) => exact.GetValueOrDefault(pathWithEnding);

    /// <summary>Returns the content of a designer text, or null if it is missing or broken. A broken text is reported once.</summary>
    public DataNode? Tree(string path)
    {
        if (trees.TryGetValue(path, out var known) && known.TryGetTarget(out var tree))
            return tree;
        tree = TreeOfFile(path) is { } written ? RowFiles.Include(written, this) : null;
        if (tree != null)
            trees[path] = new WeakReference<DataNode>(tree);
        return tree;
    }

    /// <summary>The same, without the rows that the text takes from other files.</summary>
    public DataNode? TreeOfFile(string path)
    {
        if (Exactly(path) is not { } file || broken.Contains(file))
            return null;
        if (IsCompiled(file))
            return compiled!.Read(file);
        // If one text is needed, most are, and parsing is slow, so all are parsed at once in parallel.
        parsed ??= ParseAll();
        var (content, problems) = parsed.TryRemove(file, out var ahead) ? ahead : Parse(file);
        problems.ForEach(DataProblems.Report);
        if (content == null)
            broken.Add(file);
        return content;
    }

    /// <summary>The class of the asset in a designer text. It is remembered, because each search for a class asks this of all texts.</summary>
    public Type? ClassOfText(string path)
    {
        if (!classes.TryGetValue(path, out var type))
            classes[path] = type = Tree(path) is { } tree ? AssetTexts.ClassOf(tree) : null;
        return type;
    }

    /// <summary>Finds new and changed files, and lets broken texts be read again.</summary>
    public void Refresh()
    {
        broken.Clear();
        classes.Clear();
        trees.Clear();
        parsed = null;
        Scan();
    }

    void Scan()
    {
        if (ContentPacker.ReadIndex(Folder) is { } packed)
            packed.ForEach(file => Add(file.Path, file.Stamp));
        else if (Directory.Exists(Folder))
            foreach (var file in new DirectoryInfo(Folder).EnumerateFiles("*", SearchOption.AllDirectories))
            {
                var path = Path.GetRelativePath(Folder, file.FullName).Replace('\\', '/');
                if (!file.Name.StartsWith('.') && isLeftOut?.Invoke(path) != true)
                    Add(path, TextStamp.Of(file));
            }
    }

    ConcurrentDictionary<string, (DataNode?, List<DataProblem>)> ParseAll()
    {
        var done = new ConcurrentDictionary<string, (DataNode?, List<DataProblem>)>();
        Parallel.ForEach(All.FindAll(file => IsYaml(file) && !IsCompiled(file)), file => done[file] = Parse(file));
        return done;
    }

    (DataNode?, List<DataProblem>) Parse(string file)
    {
        using var text = new StreamReader(Path.Combine(Folder, file));
        var problems = new List<DataProblem>();
        return (YamlText.Read(file, text, problems), problems);
    }

    bool IsCompiled(string file) => compiled != null && compiled.StampOf(file) == stamps[file];

    public static bool IsText(string file) => file.EndsWith(TextEnding, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether a file is a designer text or holds the settings of an atlas. Both are compiled.</summary>
    public static bool IsYaml(string file) => IsText(file) || file.EndsWith(AtlasSettings.Ending, StringComparison.OrdinalIgnoreCase);

    public IEnumerable<string> PathsWithoutEnding => byPath.Keys;

    public TextStamp StampOf(string path) => stamps[path];

    void Add(string path, TextStamp stamp)
    {
        stamps[path] = stamp;
        exact[path] = path;
        int at = All.BinarySearch(path, StringComparer.Ordinal);
        if (at >= 0)
            return;
        All.Insert(~at, path);
        var key = path[..^Path.GetExtension(path).Length];
        if (!byPath.TryGetValue(key, out var files))
            byPath[key] = files = [];
        files.Add(path);
    }
}
