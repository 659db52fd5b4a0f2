using System.Diagnostics;
using System.Reflection;

namespace Cloverfold.Bench;

/// <summary>Prints one line a figure: its name, value, goal, and whether it is good.</summary>
static class Program
{
    const string inside = "--measure", onFarm = "--on-finished-farm", result = "RESULT ";
    const int limitSeconds = 50, slowLimitSeconds = 900;

    static int Main(string[] arguments)
    {
        if (arguments is ["--compile", var folder, var target])
        {
            TextCompiler.Compile(folder, target);
            return 0;
        }
        if (arguments is [inside, var data, var type, var method, ..])
            return Measure(data, type, method, arguments is [.., onFarm]);
        var word = arguments.Length > 0 ? arguments[0] : "";
        var (found, allGood) = (false, true);
        foreach (var (figure, measure) in Figures())
        {
            if (!figure.Name.Contains(word, StringComparison.OrdinalIgnoreCase) && !measure.Name.Contains(word, StringComparison.OrdinalIgnoreCase))
                continue;
            found = true;
            allGood &= Print(figure, measure);
        }
        if (!found)
            Console.Error.WriteLine($"No figure has \"{word}\" in its name.");
        return found && allGood ? 0 : 1;
    }

    static List<(FigureAttribute, MethodInfo)> Figures()
    {
        var figures = new List<(FigureAttribute Figure, MethodInfo)>();
        foreach (var type in typeof(Program).Assembly.GetTypes())
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.GetCustomAttribute<FigureAttribute>() is { } figure)
                    figures.Add((figure, method));
        figures.Sort((a, b) => string.CompareOrdinal(a.Figure.Name, b.Figure.Name));
        return figures;
    }

    /// <summary>Returns NaN if the measurement fails or takes too long.</summary>
    public static double MeasureInNewProcess(MethodInfo measure, bool onFinishedFarm)
    {
        var data = Directory.CreateTempSubdirectory("cloverfold-bench").FullName;
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!)
        {
            ArgumentList = { inside, data, measure.DeclaringType!.FullName!, measure.Name, onFinishedFarm ? onFarm : "" },
            RedirectStandardOutput = true,
        })!;
        var output = process.StandardOutput.ReadToEndAsync();
        if (!process.WaitForExit(TimeSpan.FromSeconds(measure.GetCustomAttribute<FigureAttribute>() is { IsSlow: true } ? slowLimitSeconds : limitSeconds)))
        {
            process.Kill(entireProcessTree: true);
            process.WaitForExit();
        }
        Directory.Delete(data, recursive: true);
        var value = double.NaN;
        foreach (var line in output.Result.Split('\n'))
            if (line.StartsWith(result, StringComparison.Ordinal))
                value = double.Parse(line.AsSpan(result.Length), CultureInfo.InvariantCulture);
        return value;
    }

    static bool Print(FigureAttribute figure, MethodInfo measure)
    {
        var value = MeasureInNewProcess(measure, figure.OnFinishedFarm);
        var good = figure.MoreIsBetter ? value >= figure.Goal : value <= figure.Goal;
        var shown = double.IsNaN(value) ? "failed" : $"{value:0.###} {figure.Unit}";
        Console.WriteLine($"{figure.Name,-52} {shown,16} {figure.Goal,12:0.###} {figure.Unit,-6} {(good ? "ok" : "short")}");
        return good;
    }

    static int Measure(string data, string type, string method, bool onFinishedFarm)
    {
        AppFiles.DataFolder = data;
        var measure = typeof(Program).Assembly.GetType(type, throwOnError: true)!
            .GetMethod(method, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!;
        if (onFinishedFarm)
        {
            FinishedFarm.CopyTo(data);
            FrameTime.UtcNow = FinishedFarm.SavedAt;
        }
        GameLoop.Start(GameAssemblies.All, () => { });
        var value = measure.CreateDelegate<Func<double>>()();
        Console.WriteLine(result + value.ToString(CultureInfo.InvariantCulture));
        return 0;
    }
}
