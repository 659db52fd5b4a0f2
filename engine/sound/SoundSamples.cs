using System.IO;
using System.Threading;
using NVorbis;

namespace Vantor.Engine;

/// <summary>
/// The samples of a sound. They are decoded once, on a thread of their own: a long piece is heard from its first second on
/// while the rest still comes, and loops afterwards without any further work.
/// </summary>
sealed class SoundSamples
{
    const int Piece = 16384;
    /// <summary>Decoding a piece of music at full speed would cost frames, so the thread rests between the pieces.</summary>
    static readonly TimeSpan rest = TimeSpan.FromMilliseconds(15);

    public readonly int Channels, Frequency;
    /// <summary>In samples of one channel.</summary>
    public readonly int Length;
    /// <summary>The channels in turn; one sample more than the length, so that what lies between two samples can be read.</summary>
    public readonly short[] Data;
    int ready;

    public SoundSamples(short[] data, int channels, int frequency)
    {
        (Channels, Frequency, Length, ready) = (channels, frequency, data.Length / channels, data.Length / channels);
        Data = [.. data, .. data.AsSpan(0, Math.Min(channels, data.Length))];
    }

    SoundSamples(VorbisReader reader)
    {
        (Channels, Frequency, Length) = (reader.Channels, reader.SampleRate, (int)reader.TotalSamples);
        Data = new short[(Length + 1) * Channels];
    }

    /// <summary>How many samples can be heard already.</summary>
    public int Ready => Volatile.Read(ref ready);

    /// <summary>Reads an OGG file; returns as soon as the beginning is there.</summary>
    public static SoundSamples Decode(byte[] file)
    {
        var reader = new VorbisReader(new MemoryStream(file, false));
        var samples = new SoundSamples(reader);
        var piece = new float[Piece * reader.Channels];
        if (samples.Take(reader, piece)) Task.Run(() => samples.TakeRest(reader, piece));
        else reader.Dispose();
        return samples;
    }

    async Task TakeRest(VorbisReader reader, float[] piece)
    {
        using (reader)
            while (Take(reader, piece)) await Task.Delay(rest).ConfigureAwait(false);
    }

    /// <summary>Decodes one more piece; false at the end.</summary>
    bool Take(VorbisReader reader, float[] piece)
    {
        int at = ready * Channels, count = 0;
        while (count < piece.Length && reader.ReadSamples(piece, count, piece.Length - count) is > 0 and var more) count += more;
        count = Math.Min(count, Length * Channels - at);
        for (int i = 0; i < count; i++) Data[at + i] = (short)Math.Clamp(MathF.Round(piece[i] * short.MaxValue), short.MinValue, short.MaxValue);
        bool done = count < piece.Length || at + count == Length * Channels;
        if (done) Data.AsSpan(0, Channels).CopyTo(Data.AsSpan(Length * Channels));
        // A damaged file ends early: the rest of its announced length is silence.
        Volatile.Write(ref ready, done ? Length : ready + count / Channels);
        return !done;
    }
}
