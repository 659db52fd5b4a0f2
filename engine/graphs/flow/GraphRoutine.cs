namespace Vantor.Engine;

/// <summary>A coroutine of a node or task. It waits while its graph is paused, ends with the graph, and fails the graph when it throws.</summary>
public sealed class GraphRoutine
{
    readonly Graph graph;
    readonly int run;
    readonly Stack<IEnumerator> nested = new();
    bool isStopped;

    internal GraphRoutine(Graph graph, IEnumerator routine)
    {
        (this.graph, run) = (graph, graph.RunNumber);
        nested.Push(routine);
    }

    public bool IsRunning => !isStopped && nested.Count > 0 && graph.IsRunning && graph.RunNumber == run;

    public void Stop() => isStopped = true;

    internal IEnumerator Run()
    {
        while (IsRunning)
            if (graph.IsPaused)
                yield return null;
            else if (Advance(out var wait))
                yield return wait;
    }

    /// <summary>Takes one step and returns true when the routine waits. Nested routines run here too, so that their exceptions are caught.</summary>
    bool Advance(out object? wait)
    {
        wait = null;
        try
        {
            if (!nested.Peek().MoveNext())
                nested.Pop();
            else if (nested.Peek().Current is IEnumerator inner)
                nested.Push(inner);
            else
            {
                wait = nested.Peek().Current;
                return true;
            }
        }
        catch (Exception e)
        {
            isStopped = true;
            graph.Fail(e);
        }
        return false;
    }
}
