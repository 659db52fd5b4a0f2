using System.IO;
using System.Threading;
using NVorbis;

namespace Vantor.Engine;

/// <summary>
/// The samples of a sound, decoded once on a background thread. Only the beginning of a long clip is kept until it is played. Playback then starts at
/// once while the rest is decoded, and later loops need no decoding.
/// </summary>
sealed class SoundSamples
{
    const int Piece = 8192, LongSeconds = 8;
    /// <summary>Decoding music at full speed would cost frames, so the thread sleeps between chunks.</summary>
    static readonly TimeSpan rest = TimeSpan.FromMilliseconds(4);

    public readonly int Channels, Frequency;
    /// <summary>In samples of one channel.</summary>
    public readonly int Length;
    short[] data;
    int ready;
    VorbisReader? waiting;
    volatile bool isAbandoned;

    public SoundSamples(short[] data, int channels, int frequency)
    {
        (Channels, Frequency, Length, ready) = (channels, frequency, data.Length / channels, data.Length / channels);
        this.data = [.. data, .. data.AsSpan(0, Math.Min(channels, data.Length))];
    }

    /// <summary>Opens an OGG file and decodes its beginning.</summary>
    public SoundSamples(byte[] file)
    {
        waiting = new VorbisReader(new MemoryStream(file, false));
        (Channels, Frequency, Length) = (waiting.Channels, waiting.SampleRate, (int)waiting.TotalSamples);
        data = new short[((IsLong ? Piece : Length) + 1) * Channels];
        Take(waiting);
        if (!IsLong) Want();
    }

    public bool IsLong => Length > LongSeconds * Frequency;

    /// <summary>The interleaved samples. There is one more than are ready, for interpolation.</summary>
    public short[] Data => Volatile.Read(ref data);

    /// <summary>The number of samples that are decoded so far.</summary>
    public int Ready => Volatile.Read(ref ready);

    /// <summary>Requests decoding of the remaining samples.</summary>
    public void Want()
    {
        if (Interlocked.Exchange(ref waiting, null) is { } reader) Task.Run(() => TakeRest(reader));
    }

    /// <summary>Stops the decoding, which would otherwise keep the whole piece in memory until it reaches the end.</summary>
    public void Abandon() => isAbandoned = true;

    async Task TakeRest(VorbisReader reader)
    {
        using (reader)
        {
            if (data.Length < (Length + 1) * Channels)
            {
                var all = new short[(Length + 1) * Channels];
                data.CopyTo(all, 0);
                Volatile.Write(ref data, all);
            }
            while (ready < Length && !isAbandoned)
            {
                Take(reader);
                await Task.Delay(rest).ConfigureAwait(false);
            }
        }
    }

    void Take(VorbisReader reader)
    {
        var piece = new float[Math.Min(Piece, Length - ready) * Channels];
        int at = ready * Channels, count = 0;
        while (count < piece.Length && reader.ReadSamples(piece, count, piece.Length - count) is > 0 and var more) count += more;
        for (int i = 0; i < count; i++) data[at + i] = (short)Math.Clamp(MathF.Round(piece[i] * short.MaxValue), short.MinValue, short.MaxValue);
        // A damaged file ends early: the rest of its announced length is silence.
        int done = count < piece.Length ? Length : ready + count / Channels;
        if (done == Length && data.Length == (Length + 1) * Channels) data.AsSpan(0, Channels).CopyTo(data.AsSpan(Length * Channels));
        Volatile.Write(ref ready, done);
    }
}
