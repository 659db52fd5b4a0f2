using NVorbis;

namespace Vantor.Engine;

/// <summary>Decodes an OGG file from its beginning, piece by piece.</summary>
sealed class SoundDecoder : IDisposable
{
    /// <summary>The length of a piece, in samples of one channel.</summary>
    public const int Piece = 8192;

    /// <summary>Decoding at full speed would cost frames, so callers rest this long between two pieces.</summary>
    public static readonly TimeSpan Rest = TimeSpan.FromMilliseconds(4);

    readonly VorbisReader reader;
    readonly float[] buffer, first;

    public SoundDecoder(Stream file)
    {
        reader = new VorbisReader(file);
        (Channels, Frequency, Length) = (reader.Channels, reader.SampleRate, (int)reader.TotalSamples);
        buffer = new float[(Piece + 1) * Channels];
        Read(0, Channels);
        first = buffer[..Channels];
    }

    public int Channels { get; }
    public int Frequency { get; }
    public int Length { get; }

    /// <summary>The sample at which the next piece begins.</summary>
    public int Position { get; private set; }

    /// <summary>Writes the next piece and the sample that follows it. After the last piece that is the first sample, for loops.</summary>
    public void ReadPiece(Span<short> target)
    {
        int length = Math.Min(Piece, Length - Position), count = length * Channels;
        Read(Channels, count);
        Position += length;
        if (Position == Length)
            first.CopyTo(buffer, count);
        for (int i = 0; i < count + Channels; i++)
            target[i] = (short)Math.Clamp(MathF.Round(buffer[i] * short.MaxValue), short.MinValue, short.MaxValue);
        Array.Copy(buffer, count, buffer, 0, Channels);
    }

    public void Dispose() => reader.Dispose();

    void Read(int start, int count)
    {
        int done = 0;
        while (done < count && reader.ReadSamples(buffer, start + done, count - done) is > 0 and var more)
            done += more;
        // A damaged file ends early: the rest of its announced length is silence.
        Array.Clear(buffer, start + done, count - done);
    }
}
