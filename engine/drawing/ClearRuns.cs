using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>
/// Packs pixels by leaving out runs of clear ones, which make up a third of all sprites. Each block is a count of kept pixels, those pixels,
/// and a count of clear ones.
/// </summary>
static class ClearRuns
{
    /// <summary>A shorter run would save less than its two counts cost.</summary>
    const int ShortestRun = 4;

    /// <summary>The result is never longer than the pixels, and just as long only when it is a copy of them.</summary>
    public static byte[] Pack(ReadOnlySpan<byte> bytes)
    {
        var pixels = MemoryMarshal.Cast<byte, int>(bytes);
        var packed = new List<int>(pixels.Length);
        ReadOnlySpan<int> run = stackalloc int[ShortestRun];
        while (pixels.Length > 0)
        {
            int kept = pixels.IndexOf(run) is >= 0 and var start ? start : pixels.Length;
            int clear = pixels[kept..].IndexOfAnyExcept(0) is >= 0 and var end ? end : pixels.Length - kept;
            // The pixels after the last run are stored as they are.
            if (clear == 0)
                break;
            packed.Add(kept);
            packed.AddRange(pixels[..kept]);
            packed.Add(clear);
            pixels = pixels[(kept + clear)..];
        }
        packed.AddRange(pixels);
        return MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(packed)).ToArray();
    }

    /// <summary>Spreads packed pixels, which must lie at the end of the target, over all of it.</summary>
    public static void Unpack(Span<byte> packedBytes, Span<byte> targetBytes)
    {
        Span<int> packed = MemoryMarshal.Cast<byte, int>(packedBytes), target = MemoryMarshal.Cast<byte, int>(targetBytes);
        // When both are equally long, the rest already lies in its place.
        while (packed.Length < target.Length)
        {
            int kept = packed[0], clear = packed[kept + 1];
            packed.Slice(1, kept).CopyTo(target);
            target.Slice(kept, clear).Clear();
            packed = packed[(kept + 2)..];
            target = target[(kept + clear)..];
        }
    }
}
