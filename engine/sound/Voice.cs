using System.Threading;

namespace Vantor.Engine;

/// <summary>One sound in the mix. The game writes its settings and the mixer writes its position; neither blocks the other.</summary>
sealed class Voice(SoundSamples samples, int outputFrequency)
{
    /// <summary>Set by the game. Changes are ramped, so that they do not click.</summary>
    public volatile float Left, Right, Pitch = 1;
    public volatile bool Loop, Paused, Stopped;
    /// <summary>The sample after which it ends or loops.</summary>
    public volatile int End = samples.Length;
    /// <summary>The mixer's time at which it starts.</summary>
    public long StartAt;
    /// <summary>Set by the mixer.</summary>
    public volatile bool Ended;

    double position, jump = double.NaN;
    float nowLeft, nowRight;
    bool heard;

    /// <summary>The place in the sound, in samples.</summary>
    public double Position
    {
        get => Volatile.Read(ref jump) is var j && !double.IsNaN(j) ? j : Volatile.Read(ref position);
        set => Volatile.Write(ref jump, value);
    }

    public SoundSamples Samples => samples;

    double Step => (double)Pitch * samples.Frequency / outputFrequency;

    /// <summary>Mixes its next samples into the buffers. `now` is the mixer's time at the first sample.</summary>
    public void Mix(Span<float> left, Span<float> right, long now)
    {
        int i = (int)Begin(now, left.Length);
        if (i == left.Length) return;
        bool still = Paused || Stopped;
        float wantLeft = still ? 0 : Left, wantRight = still ? 0 : Right;
        if (!heard) (nowLeft, nowRight, heard) = (wantLeft, wantRight, true);
        if (still && nowLeft == 0 && nowRight == 0) { Ended |= Stopped; return; }

        const float unit = 1f / short.MaxValue;
        float gainLeft = nowLeft * unit, gainRight = nowRight * unit;
        float slideLeft = (wantLeft - nowLeft) * unit / (left.Length - i), slideRight = (wantRight - nowRight) * unit / (left.Length - i);
        double step = Step, place = position;
        while (i < left.Length)
        {
            if (!Wrap(ref place)) return;
            // Read in this order, so that the data is never older than the ready count.
            int end = Math.Min(End, samples.Ready);
            var data = samples.Data;
            if (place >= end) break; // not decoded yet: wait in silence
            int run = (int)Math.Min(left.Length - i, Math.Ceiling((end - place) / step));
            if (samples.Channels == 1)
                for (; run > 0; run--, i++, place += step, gainLeft += slideLeft, gainRight += slideRight)
                {
                    int at = (int)place;
                    float value = data[at] + (data[at + 1] - data[at]) * (float)(place - at);
                    left[i] += value * gainLeft;
                    right[i] += value * gainRight;
                }
            else
                for (; run > 0; run--, i++, place += step, gainLeft += slideLeft, gainRight += slideRight)
                {
                    int at = (int)place * 2;
                    float part = (float)(place - (int)place);
                    left[i] += (data[at] + (data[at + 2] - data[at]) * part) * gainLeft;
                    right[i] += (data[at + 1] + (data[at + 3] - data[at + 1]) * part) * gainRight;
                }
        }
        (nowLeft, nowRight) = (wantLeft, wantRight);
        Volatile.Write(ref position, place);
    }

    /// <summary>Moves on without being heard.</summary>
    public void Skip(long count, long now)
    {
        long wait = Begin(now, count);
        if (Stopped) Ended = true;
        if (Paused || Ended || wait == count) return;
        double place = position + (count - wait) * Step;
        if (Wrap(ref place)) Volatile.Write(ref position, place);
    }

    /// <summary>Returns how many of the next samples come before the start.</summary>
    long Begin(long now, long count)
    {
        if (Interlocked.Exchange(ref jump, double.NaN) is var j && !double.IsNaN(j)) Volatile.Write(ref position, j);
        return Stopped && !heard ? 0 : Math.Clamp(StartAt - now, 0, count);
    }

    /// <summary>Called at the end of the sound. Loops to the beginning, or returns false if the sound is finished.</summary>
    bool Wrap(ref double place)
    {
        int end = End;
        if (place < end) return true;
        if (Loop && end > 0) { place %= end; return true; }
        Ended = true;
        return false;
    }
}
