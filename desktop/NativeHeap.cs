using System.Runtime.InteropServices;
using System.Threading;

namespace Cloverfold;

/// <summary>Tunes the allocator of the C library on Linux, from which software drawing takes the memory of its textures.</summary>
static unsafe class NativeHeap
{
    const int TrimThreshold = -1, MapThreshold = -3, TrimMilliseconds = 30_000;

    static Timer trimming;

    /// <summary>By default the allocator keeps nearly all freed memory for itself.</summary>
    public static void ReturnFreedMemory()
    {
        var program = NativeLibrary.GetMainProgramHandle();
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryGetExport(program, "mallopt", out var options)
            || !NativeLibrary.TryGetExport(program, "malloc_trim", out var trim))
            return;
        var setOption = (delegate* unmanaged<int, int, int>)options;
        setOption(MapThreshold, 1 << 20);
        // The software driver allocates and frees up to 10 MB in every frame.
        setOption(TrimThreshold, 16 << 20);
        trimming ??= new Timer(_ => ((delegate* unmanaged<nuint, int>)trim)(0), null, TrimMilliseconds / 4, TrimMilliseconds);
    }
}
