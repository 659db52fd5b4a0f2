using System.IO;

namespace Cloverfold.Tests;

/// <summary>A small content folder that a play test writes for itself.</summary>
static class Content
{
    static readonly List<string> problems = [];

    static string Folder => Path.Combine(AppFiles.DataFolder, "content");

    /// <summary>The mistakes found in the texts so far.</summary>
    public static IReadOnlyList<string> Problems => problems;

    static Content() => DataProblems.Found += problem => problems.Add(problem.ToString());

    /// <summary>Writes a file and lets the game see it. Assets loaded before stay as they are.</summary>
    public static void Write(string path, string text)
    {
        path = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        AssetStore.Open(Folder);
    }
}
