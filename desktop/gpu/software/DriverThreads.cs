using System.Runtime.InteropServices;

namespace Cloverfold;

/// <summary>Sets how many threads the software driver draws with.</summary>
static unsafe class DriverThreads
{
    /// <summary>With fewer processors, the driver's last thread saves more time than it costs.</summary>
    const int LeastProcessors = 8;

    /// <summary>
    /// By default the driver uses all processors, and then its threads now and then stop the game's own for some milliseconds. Call this before a
    /// window is opened.
    /// </summary>
    public static void LeaveOneProcessor()
    {
        // The runtime's own method does not change what the driver sees.
        if (!OperatingSystem.IsLinux() || Environment.ProcessorCount < LeastProcessors
            || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "setenv", out var set))
            return;
        fixed (byte* name = "LP_NUM_THREADS\0"u8, value = System.Text.Encoding.ASCII.GetBytes($"{Environment.ProcessorCount - 1}\0"))
            ((delegate* unmanaged<byte*, byte*, int, int>)set)(name, value, 0);
    }
}
