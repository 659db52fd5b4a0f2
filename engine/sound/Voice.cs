using System.Threading;

namespace Vantor.Engine;

/// <summary>One sound in the mix. The game writes its settings and the mixer writes its position; neither blocks the other.</summary>
sealed class Voice(SoundSamples samples, int outputFrequency)
{
    /// <summary>A change of volume takes at least so many samples, however few the device asks for at a time.</summary>
    const int ShortestSlide = 240;
    const float Inaudible = 0.0001f;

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
    SoundStream? stream;

    /// <summary>The place in the sound, in samples.</summary>
    public double Position
    {
        get => Volatile.Read(ref jump) is var j && !double.IsNaN(j) ? j : Volatile.Read(ref position);
        set => Volatile.Write(ref jump, value);
    }

    public SoundSamples Samples => samples;

    double Step => (double)Pitch * samples.Frequency / outputFrequency;

    /// <summary>Begins to decode a long sound. It goes on until the voice is stopped or has ended.</summary>
    public void Open()
    {
        if (samples.IsLong)
            stream = new SoundStream(samples, () => Stopped || Ended);
    }

    /// <summary>Adds its next samples; "now" is the mixer's time at their first.</summary>
    public void Mix(Span<float> left, Span<float> right, long now)
    {
        int i = (int)Begin(now, left.Length);
        if (i == left.Length)
            return;
        bool still = Paused || Stopped;
        float wantLeft = still ? 0 : Left, wantRight = still ? 0 : Right;
        if (!heard)
            (nowLeft, nowRight, heard) = (wantLeft, wantRight, true);
        if (still && nowLeft + nowRight < Inaudible)
        {
            Ended |= Stopped;
            return;
        }

        const float unit = 1f / short.MaxValue;
        float gainLeft = nowLeft * unit, gainRight = nowRight * unit;
        int count = left.Length - i, slide = Math.Max(count, ShortestSlide);
        float slideLeft = (wantLeft - nowLeft) * unit / slide, slideRight = (wantRight - nowRight) * unit / slide;
        double step = Step, place = position;
        while (i < left.Length)
        {
            if (!Wrap(ref place))
                return;
            var (data, start, end) = ((short[]?)samples.Data, 0, samples.Ready);
            if (stream != null)
                data = stream.PieceAt((int)place, out start, out end);
            end = Math.Min(End, end);
            if (data == null || place >= end)
                break; // not decoded yet: wait in silence
            int run = (int)Math.Min(left.Length - i, Math.Ceiling((end - place) / step));
            if (samples.Channels == 1)
                for (; run > 0; run--, i++, place += step, gainLeft += slideLeft, gainRight += slideRight)
                {
                    int at = Math.Min((int)place, end - 1) - start;
                    float value = data[at] + (data[at + 1] - data[at]) * (float)(place - start - at);
                    left[i] += value * gainLeft;
                    right[i] += value * gainRight;
                }
            else
                for (; run > 0; run--, i++, place += step, gainLeft += slideLeft, gainRight += slideRight)
                {
                    int sample = Math.Min((int)place, end - 1), at = (sample - start) * 2;
                    float part = (float)(place - sample);
                    left[i] += (data[at] + (data[at + 2] - data[at]) * part) * gainLeft;
                    right[i] += (data[at + 1] + (data[at + 3] - data[at + 1]) * part) * gainRight;
                }
        }
        float done = (float)count / slide;
        (nowLeft, nowRight) = (float.Lerp(nowLeft, wantLeft, done), float.Lerp(nowRight, wantRight, done));
        Volatile.Write(ref position, place);
    }

    /// <summary>Moves on without being heard.</summary>
    public void Skip(long count, long now)
    {
        long wait = Begin(now, count);
        if (Stopped)
            Ended = true;
        if (Paused || Ended || wait == count)
            return;
        double place = position + (count - wait) * Step;
        if (Wrap(ref place))
            Volatile.Write(ref position, place);
    }

    /// <summary>Returns how many of the next samples come before the start.</summary>
    long Begin(long now, long count)
    {
        if (Interlocked.Exchange(ref jump, double.NaN) is var j && !double.IsNaN(j))
            Volatile.Write(ref position, j);
        return Stopped && !heard ? 0 : Math.Clamp(StartAt - now, 0, count);
    }

    /// <summary>Called at the end of the sound. Loops to the beginning, or returns false if the sound is finished.</summary>
    bool Wrap(ref double place)
    {
        int end = End;
        if (place < end)
            return true;
        if (Loop && end > 0)
        {
            place %= end;
            return true;
        }
        Ended = true;
        return false;
    }
}
