using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>
/// Holds pixels on their way to the device. All share one buffer, because fresh memory is slow and separate arrays would stay uncollected for long.
/// </summary>
static unsafe class PixelBuffer
{
    const int UsualSize = 6 << 20;

    // Another thread writes to its memory, so that the first large picture need not wait for that.
    static readonly Task<byte[]> usual = Task.Run(static () =>
    {
        var made = GC.AllocateUninitializedArray<byte>(UsualSize);
        Array.Clear(made);
        return made;
    });

    // For unusually large pictures, and for those that come before the usual buffer. The collector would keep its memory for minutes.
    static nint extra;
    static int extraSize;

    /// <summary>Returns so many bytes, which are valid until the next call.</summary>
    public static Span<byte> Take(int length)
    {
        if (length <= UsualSize && usual.IsCompletedSuccessfully)
            return usual.Result.AsSpan(0, length);
        if (length > extraSize)
        {
            FreeExtra();
            (extra, extraSize) = ((nint)NativeMemory.Alloc((nuint)length), length);
        }
        return new((void*)extra, length);
    }

    /// <summary>Frees what only few pictures need. Call this when none was loaded for a while.</summary>
    public static void FreeExtra()
    {
        if (extra == 0)
            return;
        NativeMemory.Free((void*)extra);
        (extra, extraSize) = (0, 0);
    }
}
