using System.IO;

namespace Cloverfold.Tests;

/// <summary>A small content folder for one test.</summary>
static class Content
{
    static readonly List<string> problems = [];

    /// <summary>The mistakes told since the folder was opened, one a line.</summary>
    internal static string Problems => string.Join('\n', problems);

    internal static string Folder => Path.Combine(AppFiles.DataFolder, "content");

    /// <summary>Opens a folder with these files: path and text in turn.</summary>
    internal static void Open(params string[] files)
    {
        for (var i = 0; i < files.Length; i += 2)
            Write(files[i], files[i + 1]);
        problems.Clear();
        DataProblems.Found -= Note;
        DataProblems.Found += Note;
        AssetStore.Open(Folder);
    }

    internal static void Write(string path, string text)
    {
        path = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        File.WriteAllText(path, text);
    }

    static void Note(DataProblem problem) => problems.Add(problem.ToString());
}
