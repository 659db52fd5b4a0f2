namespace Cloverfold.Bench;

/// <summary>What code allocates in this thread.</summary>
static class Allocated
{
    /// <summary>Returns the average number of bytes of a run.</summary>
    public static double ByRun(int runs, Action run)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < runs; i++)
            run();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)runs;
    }
}
