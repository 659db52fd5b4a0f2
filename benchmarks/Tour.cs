namespace Cloverfold.Bench;

/// <summary>Figures of the tour of all windows, which the program of the tests plays in a real window.</summary>
static class Tour
{
    /// <summary>Much of it is the first drawing of new pictures, which takes this long only without a graphics card.</summary>
    [Figure("slowest first opening of any window of a late farm: its longest frame, drawing included", 70, "ms", IsSlow = true)]
    static double SlowestOpening() => Median.Of(3, static () => FinishedFarm.NumberAfter("Opened in ", Play("openings")));

    /// <summary>The largest of three readings. The process also holds the robot and the stand-in server: 36 MB of it are files that the game never loads.
    /// Another 50 MB are the code of the software driver, which the system takes back when it needs the room.</summary>
    [Figure("finished farm: memory after every window, room and area was seen, and during an hour's play", 540, "MB", IsSlow = true)]
    static double MemoryAfterAll()
    {
        var farm = Path.Combine(AppFiles.DataFolder, "farm");
        FinishedFarm.CopyTo(farm);
        var output = Play("memory", farm, FinishedFarm.SavedAt.ToString("O"));
        var (seen, half, hour) = (After("all was seen"), After("30 minutes"), After("60 minutes"));
        Console.Error.WriteLine($"  all seen: {seen} MB, half an hour later: {half} MB, an hour later: {hour} MB");
        return Math.Max(seen, Math.Max(half, hour));

        double After(string when) => FinishedFarm.NumberAfter($"Memory after {when} ", output);
    }

    static string Play(string figure, params string[] arguments)
    {
        var program = AppContext.BaseDirectory.Replace("Cloverfold.Bench", "Cloverfold.Tests") + "Cloverfold.Tests";
        return RealGame.Run(program, ["--tour-figures", figure, Path.Combine(AppFiles.DataFolder, Path.GetRandomFileName()), .. arguments]);
    }
}
