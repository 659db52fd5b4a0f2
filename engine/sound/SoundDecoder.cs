using System.Buffers.Binary;
using NVorbis;

namespace Vantor.Engine;

/// <summary>Decodes an OGG file from its beginning, piece by piece.</summary>
sealed class SoundDecoder : IDisposable
{
    /// <summary>The length of a piece, in samples of one channel.</summary>
    public const int Piece = 8192;

    /// <summary>Decoding at full speed would cost frames, so callers rest this long between two pieces.</summary>
    public static readonly TimeSpan Rest = TimeSpan.FromMilliseconds(4);

    const int LongestPage = 65307;

    readonly VorbisReader reader;
    readonly int channels, length;
    readonly float[] buffer, first;

    /// <param name="length">What <see cref="ReadFormat"/> returned. If the file holds less, the rest is silence.</param>
    public SoundDecoder(Stream file, int length)
    {
        reader = new VorbisReader(file);
        (channels, this.length) = (reader.Channels, length);
        buffer = new float[(Piece + 1) * channels];
        Read(0, channels);
        first = buffer[..channels];
    }

    /// <summary>The sample at which the next piece begins.</summary>
    public int Position { get; private set; }

    /// <summary>Writes the next piece and the sample that follows it. After the last piece that is the first sample, for loops.</summary>
    public void ReadPiece(Span<short> target)
    {
        int samples = Math.Min(Piece, length - Position), count = samples * channels;
        Read(channels, count);
        Position += samples;
        if (Position == length)
            first.CopyTo(buffer, count);
        for (int i = 0; i < count + channels; i++)
            target[i] = (short)Math.Clamp(MathF.Round(buffer[i] * short.MaxValue), short.MinValue, short.MaxValue);
        Array.Copy(buffer, count, buffer, 0, channels);
    }

    public void Dispose() => reader.Dispose();

    /// <summary>A file consists of pages that begin with this.</summary>
    static ReadOnlySpan<byte> PageMark => "OggS"u8;

    /// <summary>Reads only what a sound needs to start. A decoder takes a millisecond to open, and leaves much garbage.</summary>
    /// <returns>The length is in samples of one channel.</returns>
    public static (int Channels, int Frequency, int Length) ReadFormat(Stream file)
    {
        // The first page describes the recording. The last one says how many samples end with it.
        Span<byte> first = stackalloc byte[44];
        file.ReadExactly(first);
        var end = new byte[Math.Min(file.Length, LongestPage)];
        file.Seek(-end.Length, SeekOrigin.End);
        file.ReadExactly(end);
        int last = end.AsSpan().LastIndexOf(PageMark);
        if (last < 0 || !first.StartsWith(PageMark) || first[39] is not (1 or 2))
            throw new InvalidDataException("It is no whole OGG file with one or two channels.");
        return (first[39], BinaryPrimitives.ReadInt32LittleEndian(first[40..]),
            (int)BinaryPrimitives.ReadInt64LittleEndian(end.AsSpan(last + 6)));
    }

    void Read(int start, int count)
    {
        int done = 0;
        while (done < count && reader.ReadSamples(buffer, start + done, count - done) is > 0 and var more)
            done += more;
        // A damaged file ends early: the rest of its announced length is silence.
        Array.Clear(buffer, start + done, count - done);
    }
}
