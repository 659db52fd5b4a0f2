using System.Diagnostics;
using System.Globalization;
using System.IO;

namespace Cloverfold.Bench;

/// <summary>Figures of the game as players start it, in a real window.</summary>
static class RealGame
{
    static readonly string program = AppContext.BaseDirectory.Replace("Cloverfold.Bench", "Cloverfold") + "Cloverfold",
        script = Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "..", "play");

    /// <summary>The middle one of five starts.</summary>
    [Figure("start of the program to the first frame", 0.6, "s")]
    static double FirstFrame()
    {
        var times = new double[5];
        for (var i = 0; i < times.Length; i++)
            times[i] = Play(program, "First frame after ", "--scene", "empty", "--after", "0", "--screenshot", Path.Combine(AppFiles.DataFolder, "first.png"));
        Array.Sort(times);
        return times[times.Length / 2];
    }

    /// <summary>The second start, for the first one may have to build something.</summary>
    [Figure("start of ./play until the valley can be played", 3, "s")]
    static double Valley()
    {
        Play(script, "Playable after ", "--measure", "1");
        return Play(script, "Playable after ", "--measure", "1");
    }

    /// <summary>The number that the game writes behind some words.</summary>
    static double Play(string file, string words, params string[] options)
    {
        var start = new ProcessStartInfo(file, ["--data", AppFiles.DataFolder, .. options])
        {
            RedirectStandardOutput = true,
            // A machine without a loudspeaker says so each time.
            RedirectStandardError = true,
        };
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        var from = output.IndexOf(words, StringComparison.Ordinal) + words.Length;
        return double.Parse(output.AsSpan(from, output.IndexOf(' ', from) - from), CultureInfo.InvariantCulture);
    }
}
