namespace Vantor.Engine;

/// <summary>
/// Holds pixels on their way to the device. All share one buffer, because fresh memory is slow and separate arrays would stay uncollected for long.
/// </summary>
static class PixelBuffer
{
    const int UsualSize = 6 << 20;

    static byte[] bytes = [];

    /// <summary>Returns so many bytes, which are valid until the next call.</summary>
    public static Span<byte> Take(int length)
    {
        if (bytes.Length < length) bytes = GC.AllocateUninitializedArray<byte>(Math.Max(length, UsualSize));
        return bytes.AsSpan(0, length);
    }

    /// <summary>Lets go of a buffer that an unusually large picture needed.</summary>
    public static void Shrink()
    {
        if (bytes.Length > UsualSize) bytes = [];
    }
}
