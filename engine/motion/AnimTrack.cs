namespace Vantor.Engine;

/// <summary>One line of a clip: its target and the values at its keys.</summary>
sealed class AnimTrack
{
    /// <summary>The path from the animator's object; empty for that object itself.</summary>
    public required string Path { get; init; }
    public required AnimTarget Target { get; init; }

    /// <summary>The index of the one channel that it animates, as in `Image.Color.a`, or -1 for all.</summary>
    public required int Part { get; init; }

    public required float[] Times { get; init; }
    public required AnimValue[] Values { get; init; }

    /// <summary>The slopes at the keys. Null means that the values are linear or jump.</summary>
    public Vector4[]? Slopes { get; init; }
    public bool Jumps { get; init; }

    public void Sample(float time, ref AnimValue value)
    {
        int next = 0;
        while (next < Times.Length && Times[next] <= time)
            next++;
        int last = Math.Max(next - 1, 0);
        if (Jumps || next == 0 || next == Times.Length)
        {
            Put(Values[last], ref value);
            return;
        }
        float length = Times[next] - Times[last], t = (time - Times[last]) / length;
        if (Slopes == null)
            Put(new AnimValue { Number = Vector4.Lerp(Values[last].Number, Values[next].Number, t) }, ref value);
        else
        {
            float t2 = t * t, t3 = t2 * t;
            Put(new AnimValue
            {
                Number = Values[last].Number * (2 * t3 - 3 * t2 + 1) + Slopes[last] * ((t3 - 2 * t2 + t) * length)
                    + Values[next].Number * (3 * t2 - 2 * t3) + Slopes[next] * ((t3 - t2) * length),
            }, ref value);
        }
    }

    void Put(in AnimValue from, ref AnimValue to)
    {
        if (Part < 0)
            to = from;
        else
            to.Number[Part] = from.Number.X;
    }

    /// <summary>Computes slopes for a smooth curve through the keys that never overshoots them.</summary>
    public static Vector4[] SmoothSlopes(float[] times, AnimValue[] values, bool loops)
    {
        int last = times.Length - 1;
        var slopes = new Vector4[times.Length];
        for (int i = 1; i < last; i++)
            slopes[i] = Between(Slope(i), Slope(i + 1));
        if (loops && last > 0)
        {
            // The slopes at the ends assume that the next loop follows, so a wheel turns evenly and a swing reverses gently.
            slopes[0] = slopes[last] = last == 1 ? Slope(1) : Between(Slope(last), Slope(1));
        }
        return slopes;

        Vector4 Slope(int i) => (values[i].Number - values[i - 1].Number) / Math.Max(times[i] - times[i - 1], 1e-6f);

        static Vector4 Between(Vector4 before, Vector4 after)
        {
            var slope = Vector4.Zero;
            for (int part = 0; part < 4; part++)
                if (before[part] * after[part] > 0)
                    slope[part] = 2 * before[part] * after[part] / (before[part] + after[part]);
            return slope;
        }
    }
}
