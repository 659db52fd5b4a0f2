using System.Diagnostics;
using System.Globalization;
using System.IO;

namespace Cloverfold.Bench;

/// <summary>Figures of the game as players start it, in a real window.</summary>
static class RealGame
{
    /// <summary>The start-up screen lets its bar fade in before it begins to load.</summary>
    const double BarFadeSeconds = 1 / 3d;

    static readonly string program = AppContext.BaseDirectory.Replace("Cloverfold.Bench", "Cloverfold") + "Cloverfold";

    [Figure("start of the program to the title picture", 0.6, "s")]
    static double Title() =>
        Median("First frame after ", "--scene", "start", "--after", "0", "--screenshot", Path.Combine(AppFiles.DataFolder, "first.png"));

    [Figure("start of the program until a new game can be played, without the bar's fade-in", 2, "s")]
    static double Playable() => Median("Playable after ", "--after", "0", "--measure", "0.1") - BarFadeSeconds;

    /// <summary>Returns the median of five starts, each with an empty data folder.</summary>
    static double Median(string words, params string[] options)
    {
        var times = new double[5];
        for (var i = 0; i < times.Length; i++)
            times[i] = Play(words, ["--data", Path.Combine(AppFiles.DataFolder, $"start-{i}"), .. options]);
        Array.Sort(times);
        return times[times.Length / 2];
    }

    /// <summary>Runs the game and returns the number that it prints after the given words.</summary>
    static double Play(string words, string[] options)
    {
        var start = new ProcessStartInfo(program, options)
        {
            RedirectStandardOutput = true,
            // A machine without a sound device prints a warning at every start.
            RedirectStandardError = true,
        };
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        var from = output.IndexOf(words, StringComparison.Ordinal) + words.Length;
        return double.Parse(output.AsSpan(from, output.IndexOf(' ', from) - from), CultureInfo.InvariantCulture);
    }
}
