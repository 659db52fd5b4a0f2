using System.Runtime.InteropServices;

namespace Cloverfold;

/// <summary>Tunes the allocator of the C library on Linux, from which software drawing takes the memory of its textures.</summary>
static class NativeHeap
{
    const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>By default the allocator keeps large blocks for itself once the first one has been freed.</summary>
    public static unsafe void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var address))
            return;
        var setOption = (delegate* unmanaged<int, int, int>)address;
        setOption(MapThreshold, 1 << 20);
        // The software driver allocates and frees up to 10 MB in every frame.
        setOption(TrimThreshold, 16 << 20);
    }
}
