using System.Runtime.InteropServices;
using System.Threading;

namespace Cloverfold;

/// <summary>Keeps the memory that software drawing takes on Linux small, and fetches what it will need. Most of it is textures.</summary>
static unsafe class NativeHeap
{
    // Options of the allocator.
    const int TrimThreshold = -1, MapThreshold = -3, MostHeaps = -8;

    // Advice that the system takes about a range of memory.
    const int Forget = 4, UseHugePages = 14, UseNoHugePages = 15, Populate = 23;

    const int TrimMilliseconds = 30_000, HugePage = 2 << 20;

    /// <summary>Larger blocks come from the system and go back to it. The allocator accepts no limit above the second one.</summary>
    const int UsualLimit = 1 << 20, HighestLimit = 32 << 20;

    /// <summary>Smaller free parts stay with the heap, because most of them are used again in the next frame.</summary>
    const int SmallestReturned = 512 << 10;

    /// <summary>The driver's blocks are a little larger than their pixels.</summary>
    const int Spare = 16 << 10;

    /// <summary>Some ARM systems have larger pages than 4 KB. Advice about a part of a page would cover all of it, with the blocks beside.</summary>
    static readonly int Page = Environment.SystemPageSize;

    // Blocks by the size that will be asked for. Whoever first needs the value writes to the memory.
    static readonly Dictionary<int, Lazy<nint>> warm = [];

    static Timer trimming;
    static delegate* unmanaged<int, int, int> setOption;
    static delegate* unmanaged<nint, nint, int, int> advise;
    static delegate* unmanaged<nint, nint> moveEnd;

    /// <summary>By default the allocator keeps nearly all freed memory for itself.</summary>
    public static void ReturnFreedMemory()
    {
        var program = NativeLibrary.GetMainProgramHandle();
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryGetExport(program, "mallopt", out var options)
            || !NativeLibrary.TryGetExport(program, "malloc_trim", out var trim) || !NativeLibrary.TryGetExport(program, "madvise", out var advice)
            || !NativeLibrary.TryGetExport(program, "sbrk", out var end))
            return;
        setOption = (delegate* unmanaged<int, int, int>)options;
        advise = (delegate* unmanaged<nint, nint, int, int>)advice;
        moveEnd = (delegate* unmanaged<nint, nint>)end;
        setOption(MapThreshold, UsualLimit);
        // By default each thread gets a heap of its own, which keeps what is freed at its end.
        setOption(MostHeaps, 1);
        // The software driver allocates and frees up to 10 MB in every frame, and a warm block must stay until the driver takes it.
        setOption(TrimThreshold, 32 << 20);
        trimming ??= new Timer(_ => ((delegate* unmanaged<nuint, int>)trim)(0), null, TrimMilliseconds / 4, TrimMilliseconds);
    }

    /// <summary>
    /// Gets memory for a large block that the driver will soon allocate. The system hands out each page of 4 KB when it is first written to, and
    /// for a page of sprites that can take longer than a frame. Here other threads do it.
    /// </summary>
    public static Task WarmUp(int size) => Prepare(size) is { } block ? Task.Run(() => block.Value) : Task.CompletedTask;

    /// <summary>Call this just before the driver allocates the block. It then gets warm memory, also if nobody has prepared that.</summary>
    public static void GiveWarm(int size)
    {
        if (!CanWarm(size))
            return;
        if (warm.Remove(size, out var block))
            NativeMemory.Free((void*)block.Value);
        // The driver gets the free part of the heap that fits best. By now that may be another one, which may have given its memory back.
        nint next = Allocate(size);
        if (block == null || next != block.Value)
            Touch(next, size);
        NativeMemory.Free((void*)next);
    }

    /// <summary>
    /// Call this when the driver has freed a large block and nothing moves, because it takes some milliseconds. The memory of all large free
    /// parts of the heap goes back to the system. Trimming the whole heap would also take what the next frame needs.
    /// </summary>
    public static void ReturnLargeParts()
    {
        if (moveEnd == null)
            return;
        var parts = new List<(nint Start, int Size)>();
        setOption(MapThreshold, HighestLimit);
        for (int whole = HighestLimit / 2; whole >= SmallestReturned; whole /= 2)
        {
            // A former page of sprites is divided without a rest only if there is room for the allocator's own notes.
            int size = whole - Page;
            // The free parts of this size are used up when a block lies beyond the present end.
            for (nint end = moveEnd(0), last = 0; last + size <= end; parts.Add((last, size)))
                last = (nint)NativeMemory.Alloc((nuint)size);
        }
        setOption(MapThreshold, UsualLimit);
        Task.Run(() =>
        {
            foreach (var (part, size) in parts)
            {
                nint start = RoundUp(part, Page);
                advise(start, (part + size & -Page) - start, Forget);
            }
            foreach (var (part, _) in parts)
                NativeMemory.Free((void*)part);
        });
    }

    /// <summary>
    /// Call this when a library has done its work for now. The memory of its code goes back to the system, which reads it again from the file when
    /// that code runs again.
    /// </summary>
    public static void ReturnCode(string library)
    {
        if (advise == null)
            return;
        Task.Run(() =>
        {
            // Such a line begins with "7f51e4e00000-7f51eb57c000 r-xp".
            foreach (string line in File.ReadLines("/proc/self/maps"))
            {
                if (!line.Contains(library) || line.Split('-', ' ') is not [var start, var end, "r", "xp", ..])
                    continue;
                nint from = nint.Parse(start, NumberStyles.HexNumber);
                advise(from, nint.Parse(end, NumberStyles.HexNumber) - from, Forget);
            }
        });
    }

    static Lazy<nint> Prepare(int size)
    {
        if (!CanWarm(size))
            return null;
        if (warm.TryGetValue(size, out var known))
            return known;
        nint block = Allocate(size);
        return warm[size] = new(() => Touch(block, size));
    }

    static bool CanWarm(int size) => advise != null && size is >= UsualLimit and < HighestLimit - Spare;

    /// <summary>
    /// A block below the limit goes back to the heap when it is freed. It must belong to the heap of this thread, which calls the driver.
    /// </summary>
    static nint Allocate(int size)
    {
        setOption(MapThreshold, HighestLimit);
        var block = (nint)NativeMemory.Alloc((nuint)(size + Spare));
        setOption(MapThreshold, UsualLimit);
        return block;
    }

    static nint Touch(nint block, int size)
    {
        // Several threads get it sooner, also from a virtual machine's host.
        nint firstPart = block & -HugePage, end = block + size;
        Parallel.For(0, (int)((end - firstPart + HugePage - 1) / HugePage), part =>
        {
            nint from = firstPart + part * HugePage;
            TouchPart(Math.Max(from, block), Math.Min(from + HugePage, end));
        });
        return block;
    }

    /// <param name="from">Lies in the same huge page as the end.</param>
    static void TouchPart(nint from, nint end)
    {
        nint start = from & -Page, length = RoundUp(end, Page) - start;
        // An older system knows some of this advice only, and then the driver waits as it otherwise would.
        if (length == HugePage)
            advise(start, length, UseHugePages);
        advise(start, length, Populate);
        // What is allocated here later takes no more memory than it needs.
        if (length == HugePage)
            advise(start, length, UseNoHugePages);
        // On a virtual machine, the first access to a page is slow too.
        for (nint at = from; at < end; at += Page)
            *(byte*)at = 0;
    }

    static nint RoundUp(nint address, nint unit) => (address + unit - 1) & -unit;
}
