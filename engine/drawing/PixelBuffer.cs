namespace Vantor.Engine;

/// <summary>
/// Holds pixels on their way to the device. All share one buffer, because fresh memory is slow and separate arrays would stay uncollected for long.
/// </summary>
static class PixelBuffer
{
    const int UsualSize = 6 << 20;

    // Another thread writes to its memory, so that the first large picture need not wait for that.
    static readonly Task<byte[]> usual = Task.Run(static () =>
    {
        var made = GC.AllocateUninitializedArray<byte>(UsualSize);
        Array.Clear(made);
        return made;
    });

    static byte[] bytes = [];

    /// <summary>Returns so many bytes, which are valid until the next call.</summary>
    public static Span<byte> Take(int length)
    {
        if (bytes.Length < length)
            bytes = length <= UsualSize && usual.IsCompletedSuccessfully ? usual.Result : GC.AllocateUninitializedArray<byte>(length);
        return bytes.AsSpan(0, length);
    }

    /// <summary>Lets go of a buffer that an unusually large picture needed.</summary>
    public static void Shrink()
    {
        if (bytes.Length > UsualSize) bytes = [];
    }
}
