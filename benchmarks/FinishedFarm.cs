namespace Cloverfold.Bench;

/// <summary>
/// The robot's farm at the end of the story, at level 30. To renew it, run <c>./test story</c> and copy <c>time.txt</c>,
/// <c>preferences/values.txt</c> and the file of <c>preferences</c> that holds <c>data_0</c> from out/story/chapter-8 to benchmarks/finished-farm.
/// </summary>
static class FinishedFarm
{
    const int Level = 30;

    static readonly string saved = Path.Combine(AppFiles.ContentFolder, "..", "benchmarks", "finished-farm");

    /// <summary>When the robot left the farm.</summary>
    public static DateTime SavedAt => DateTime.Parse(File.ReadAllText(Path.Combine(saved, "time.txt")), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);

    /// <summary>Copies the saved game into a data folder.</summary>
    public static void CopyTo(string dataFolder)
    {
        var target = Directory.CreateDirectory(Path.Combine(dataFolder, "preferences")).FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(saved, "preferences")))
            File.Copy(file, Path.Combine(target, Path.GetFileName(file)), overwrite: true);
    }

    /// <summary>Opens the farm in this process, without a window. The figure must be marked <see cref="FigureAttribute.OnFinishedFarm"/>.</summary>
    public static void Open(IDrawDevice device)
    {
        Valley.Open(device);
        CheckLoaded();
    }

    public static void CheckLoaded()
    {
        if (Player.Current.level < Level)
            throw new InvalidOperationException("The finished farm did not load.");
    }

    /// <summary>Runs the real program on a fresh copy of the farm, some time after the robot left it, and returns what it printed.</summary>
    public static string Play(TimeSpan away, params string[] options)
    {
        var data = Path.Combine(AppFiles.DataFolder, Path.GetRandomFileName());
        CopyTo(data);
        return RealGame.Play(["--data", data, "--clock", (SavedAt + away).ToString("O"), .. options]);
    }

    /// <summary>The number that follows some words in the program's output.</summary>
    public static double NumberAfter(string words, string output)
    {
        var from = output.IndexOf(words, StringComparison.Ordinal) + words.Length;
        return double.Parse(output.AsSpan(from, output.IndexOf(' ', from) - from), CultureInfo.InvariantCulture);
    }
}
