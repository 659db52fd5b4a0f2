using System.Threading;

namespace Vantor.Engine;

/// <summary>Mixes all sounds into one stereo stream. It never allocates and never locks: the device may read from a thread of its own.</summary>
public sealed class SoundMixer(int frequency)
{
    const int Block = 512;
    /// <summary>Headroom for effects on top of the loudest music. Anything above it is clipped softly.</summary>
    const float Headroom = 0.7f, Knee = 0.8f;

    readonly Voice?[] voices = new Voice?[64];
    readonly float[] left = new float[Block], right = new float[Block];
    long now;

    /// <summary>Samples per second.</summary>
    public int Frequency { get; } = frequency;

    /// <summary>How many samples have been mixed.</summary>
    public long Now => Volatile.Read(ref now);

    /// <summary>Adds a voice. Returns false if too many are already playing.</summary>
    internal bool Add(Voice voice)
    {
        for (int i = 0; i < voices.Length; i++)
            if (Volatile.Read(ref voices[i]) == null)
            {
                Volatile.Write(ref voices[i], voice);
                return true;
            }
        return false;
    }

    /// <summary>Mixes the next interleaved stereo samples. While the game is paused they are silent and no sound advances.</summary>
    public void Read(Span<float> output)
    {
        if (GameLoop.IsPaused) { output.Clear(); return; }
        while (output.Length > 1)
        {
            int count = Math.Min(Block, output.Length / 2);
            Span<float> l = left.AsSpan(0, count), r = right.AsSpan(0, count);
            l.Clear();
            r.Clear();
            for (int i = 0; i < voices.Length; i++)
                if (Volatile.Read(ref voices[i]) is { } voice)
                {
                    voice.Mix(l, r, now);
                    if (voice.Ended) Volatile.Write(ref voices[i], null);
                }
            for (int i = 0; i < count; i++)
            {
                output[i * 2] = Round(l[i] * Headroom);
                output[i * 2 + 1] = Round(r[i] * Headroom);
            }
            output = output[(count * 2)..];
            Volatile.Write(ref now, now + count);
        }
    }

    /// <summary>Advances all sounds without mixing them.</summary>
    public void Skip(long samples)
    {
        if (samples <= 0) return;
        for (int i = 0; i < voices.Length; i++)
            if (Volatile.Read(ref voices[i]) is { } voice)
            {
                voice.Skip(samples, now);
                if (voice.Ended) Volatile.Write(ref voices[i], null);
            }
        Volatile.Write(ref now, now + samples);
    }

    static float Round(float value)
    {
        float size = MathF.Abs(value);
        return size <= Knee ? value : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), value);
    }
}
