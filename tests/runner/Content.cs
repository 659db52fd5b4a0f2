using System.IO;

namespace Cloverfold.Tests;

/// <summary>A small content folder that a play test writes for itself.</summary>
static class Content
{
    static readonly List<string> problems = [];

    internal static string Folder => Path.Combine(AppFiles.DataFolder, "content");

    /// <summary>The mistakes found in the texts so far.</summary>
    public static IReadOnlyList<string> Problems => problems;

    /// <summary>The same as one text, a mistake a line.</summary>
    internal static string Told => string.Join('\n', problems);

    static Content() => DataProblems.Found += problem => problems.Add(problem.ToString());

    /// <summary>Writes a file and lets the game see it. Assets loaded before stay as they are.</summary>
    public static void Write(string path, string text) => Open(path, text);

    /// <summary>Writes several files, path and text in turn, and lets the game see them.</summary>
    internal static void Open(params string[] files)
    {
        for (var i = 0; i < files.Length; i += 2)
            Put(files[i], files[i + 1]);
        AssetStore.Open(Folder);
    }

    /// <summary>Writes a file of which the game does not know yet.</summary>
    internal static void Put(string path, string text)
    {
        path = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
