using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>The middle one of several measurements.</summary>
static class Median
{
    /// <summary>Returns the seconds that a run takes. The action between two runs is not measured.</summary>
    public static double Run(int runs, Action run, Action between = null) => Of(runs, () =>
    {
        var start = Stopwatch.GetTimestamp();
        run();
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        between?.Invoke();
        return seconds;
    });

    public static double Of(int count, Func<double> measure)
    {
        var values = new List<double>(count);
        for (var i = 0; i < count; i++)
            values.Add(measure());
        return Of(values);
    }

    /// <summary>Sorts the list. Returns NaN, the mark of a failed figure, if it holds one.</summary>
    public static double Of(List<double> values)
    {
        values.Sort();
        return double.IsNaN(values[0]) ? double.NaN : values[values.Count / 2];
    }

    /// <summary>For what happens only once in a process: measures it in several new ones.</summary>
    /// <param name="measure">A static method, not a lambda.</param>
    public static double OfNewProcesses(int count, Func<double> measure, bool onFinishedFarm = false) =>
        Of(count, () => Program.MeasureInNewProcess(measure.Method, onFinishedFarm));
}
