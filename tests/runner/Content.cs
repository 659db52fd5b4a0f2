namespace Cloverfold.Tests;

/// <summary>A small content folder that a play test writes for itself.</summary>
static class Content
{
    static readonly List<string> problems = [];

    internal static string Folder => Path.Combine(AppFiles.DataFolder, "content");

    /// <summary>The mistakes found in the texts so far.</summary>
    public static IReadOnlyList<string> Problems => problems;

    /// <summary>The same mistakes as one string, with one per line.</summary>
    internal static string Told => string.Join('\n', problems);

    static Content() => DataProblems.Found += problem => problems.Add(problem.ToString());

    /// <summary>Writes a file and makes the game see it. Assets that are already loaded do not change.</summary>
    public static void Write(string path, string text) => Open(path, text);

    /// <summary>Writes several files from pairs of path and text, and makes the game see them.</summary>
    internal static void Open(params string[] files)
    {
        for (var i = 0; i < files.Length; i += 2)
            Put(files[i], files[i + 1]);
        AssetStore.Open(Folder);
    }

    /// <summary>Writes a file without telling the game.</summary>
    internal static void Put(string path, string text)
    {
        path = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
