using System.Threading;

namespace Vantor.Engine;

/// <summary>Mixes all sounds into one stereo stream. It never allocates and never locks: the device may read from a thread of its own.</summary>
public sealed class SoundMixer(int frequency)
{
    const int Block = 512;
    /// <summary>The recordings are quiet, so that several fit on top of each other. What is above the knee is clipped softly.</summary>
    const float Gain = 1.4f, Knee = 0.8f;
    /// <summary>Seconds in which the sound fades when the game is paused or goes on.</summary>
    const float PauseFade = 0.02f;

    readonly Voice?[] voices = new Voice?[64];
    readonly float[] left = new float[Block], right = new float[Block];
    long now;
    float gain = Gain;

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
        while (output.Length > 1)
        {
            bool paused = GameLoop.IsPaused;
            if (paused && gain == 0)
            {
                output.Clear();
                return;
            }
            int count = Math.Min(Block, output.Length / 2);
            Span<float> l = left.AsSpan(0, count), r = right.AsSpan(0, count);
            l.Clear();
            r.Clear();
            for (int i = 0; i < voices.Length; i++)
                if (Volatile.Read(ref voices[i]) is { } voice)
                {
                    voice.Mix(l, r, now);
                    if (voice.Ended)
                        Volatile.Write(ref voices[i], null);
                }
            float slide = (paused ? -Gain : Gain) / (PauseFade * Frequency);
            for (int i = 0; i < count; i++)
            {
                gain = Math.Clamp(gain + slide, 0, Gain);
                output[i * 2] = Round(l[i] * gain);
                output[i * 2 + 1] = Round(r[i] * gain);
            }
            output = output[(count * 2)..];
            Volatile.Write(ref now, now + count);
        }
    }

    /// <summary>Advances all sounds without mixing them.</summary>
    public void Skip(long samples)
    {
        if (samples <= 0)
            return;
        for (int i = 0; i < voices.Length; i++)
            if (Volatile.Read(ref voices[i]) is { } voice)
            {
                voice.Skip(samples, now);
                if (voice.Ended)
                    Volatile.Write(ref voices[i], null);
            }
        Volatile.Write(ref now, now + samples);
    }

    static float Round(float value)
    {
        float size = MathF.Abs(value);
        return size <= Knee ? value : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), value);
    }
}
