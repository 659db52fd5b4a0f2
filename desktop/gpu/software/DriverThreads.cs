using System.Runtime.InteropServices;
using System.Threading;

namespace Cloverfold;

/// <summary>Shares the processors between the software driver's threads and the others.</summary>
static unsafe class DriverThreads
{
    /// <summary>With fewer processors, the driver's last thread saves more time than it costs.</summary>
    const int LeastProcessors = 8;

    /// <summary>The runtime's compiler ends its thread when it had no work for four seconds, and later begins another.</summary>
    const int CheckMilliseconds = 2000;

    const int LowestPriority = 19;

    static readonly HashSet<string> known = [];
    static Timer check;
    static delegate* unmanaged<int, int, int, int> setPriority;

    /// <summary>Call this before a window is opened.</summary>
    public static void ShareProcessors()
    {
        var program = NativeLibrary.GetMainProgramHandle();
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryGetExport(program, "setenv", out var setVariable)
            || !NativeLibrary.TryGetExport(program, "setpriority", out var priority))
            return;
        if (Environment.ProcessorCount >= LeastProcessors)
            LeaveOneProcessor((delegate* unmanaged<byte*, byte*, int, int>)setVariable);
        setPriority = (delegate* unmanaged<int, int, int, int>)priority;
        if (check != null)
            return;
        check = new Timer(_ => PutCompilerLast());
        check.Change(CheckMilliseconds, Timeout.Infinite);
    }

    /// <summary>By default the driver uses all processors, and then its threads now and then stop the game's own for some milliseconds.</summary>
    static void LeaveOneProcessor(delegate* unmanaged<byte*, byte*, int, int> setVariable)
    {
        // The runtime's own method does not change what the driver sees.
        fixed (byte* name = "LP_NUM_THREADS\0"u8, value = Encoding.ASCII.GetBytes($"{Environment.ProcessorCount - 1}\0"))
            setVariable(name, value, 0);
    }

    /// <summary>
    /// In the first minutes the runtime compiles much of the game anew to make it faster. That can wait, but the driver's threads all wait for the one
    /// that it holds up.
    /// </summary>
    static void PutCompilerLast()
    {
        try
        {
            foreach (string thread in Directory.EnumerateDirectories("/proc/self/task"))
                if (known.Add(thread) && File.ReadAllText($"{thread}/comm").StartsWith(".NET Tiered"))
                    setPriority(0, int.Parse(Path.GetFileName(thread)), LowestPriority);
        }
        catch (IOException)
        {
            // A thread has just ended. The others are looked at next time.
        }
        check.Change(CheckMilliseconds, Timeout.Infinite);
    }
}
