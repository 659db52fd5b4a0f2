using System.Diagnostics;
using System.Globalization;
using System.IO;

namespace Cloverfold.Bench;

static class StartUp
{
    /// <summary>The middle one of five starts of the real program.</summary>
    [Figure("start of the program to the first frame", 0.6, "s")]
    static double FirstFrame()
    {
        var times = new double[5];
        for (var i = 0; i < times.Length; i++)
            times[i] = StartOnce();
        Array.Sort(times);
        return times[times.Length / 2];
    }

    static double StartOnce()
    {
        var program = AppContext.BaseDirectory.Replace("Cloverfold.Bench", "Cloverfold") + "Cloverfold";
        using var process = Process.Start(new ProcessStartInfo(program)
        {
            ArgumentList = { "--data", AppFiles.DataFolder, "--scene", "empty", "--after", "0", "--screenshot", Path.Combine(AppFiles.DataFolder, "first.png") },
            RedirectStandardOutput = true,
            // A machine without a loudspeaker says so each time.
            RedirectStandardError = true,
        })!;
        const string mark = "First frame after ";
        var output = process.StandardOutput.ReadToEnd();
        var start = output.IndexOf(mark, StringComparison.Ordinal) + mark.Length;
        return double.Parse(output.AsSpan(start, output.IndexOf(" s", start, StringComparison.Ordinal) - start), CultureInfo.InvariantCulture);
    }
}
