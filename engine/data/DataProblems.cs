namespace Vantor.Engine;

/// <summary>Collects mistakes in designer data. Each is logged once, and the game continues without that value.</summary>
public static class DataProblems
{
    static readonly HashSet<DataProblem> known = [];

    /// <summary>Raised once for each mistake.</summary>
    public static event Action<DataProblem>? Found;

    /// <summary>All mistakes that have been reported so far.</summary>
    internal static List<DataProblem> SoFar()
    {
        lock (known)
            return [.. known];
    }

    public static void Report(DataNode at, string message) => Report(new DataProblem(at.File, at.Line, at.Column, message));

    public static void Report(DataProblem problem)
    {
        lock (known)
            if (!known.Add(problem))
                return;
        if (Found != null)
            Found(problem);
        else
            EngineLog.Warning(problem.ToString());
    }
}
