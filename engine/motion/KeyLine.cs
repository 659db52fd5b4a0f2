namespace Vantor.Engine;

/// <summary>
/// Keyframes as designers write them: `0.8 > 1.1@0.1 > 1`. A value without a time is placed at the start, at the end, or evenly between its
/// neighbours. The interpolation is smooth unless the line ends with `linear` or `jump`.
/// </summary>
sealed class KeyLine
{
    readonly List<float> times = [];

    public List<string> Values { get; } = [];
    public bool IsStraight { get; private set; }
    public bool Jumps { get; private set; }

    /// <summary>The latest time that is written; 0 if none is.</summary>
    public float LastTime { get; private set; }

    /// <summary>Reads a line; throws a <see cref="FormatException"/> that says what is wrong.</summary>
    public KeyLine(string text)
    {
        text = text.Trim();
        IsStraight = text.EndsWith(" linear", StringComparison.Ordinal);
        Jumps = text.EndsWith(" jump", StringComparison.Ordinal);
        if (IsStraight || Jumps)
            text = text[..text.LastIndexOf(' ')];
        foreach (string key in text.Split(" > "))
            Add(key);
    }

    public KeyLine(List<DataEntry> list)
    {
        foreach (var item in list)
            Add(item.Value.Text);
    }

    void Add(string key)
    {
        int at = key.LastIndexOf('@');
        float time = float.NaN;
        if (at >= 0 && !float.TryParse(key.AsSpan(at + 1), CultureInfo.InvariantCulture, out time))
            throw new FormatException($"'{key[(at + 1)..]}' is no time in seconds");
        Values.Add((at < 0 ? key : key[..at]).Trim());
        times.Add(time);
        if (time > LastTime)
            LastTime = time;
    }

    /// <summary>Returns the times of all values within that length. With `jumps`, every value gets an equal share of it, including the last.</summary>
    public float[] Times(float length, bool jumps)
    {
        float[] all = [.. times];
        int last = all.Length - 1;
        if (float.IsNaN(all[0]))
            all[0] = 0;
        if (!jumps && float.IsNaN(all[last]))
            all[last] = length;
        for (int i = 1; i <= last; i++)
        {
            if (!float.IsNaN(all[i]))
                continue;
            int next = i;
            while (next <= last && float.IsNaN(all[next]))
                next++;
            float from = all[i - 1], to = next <= last ? all[next] : length;
            for (int gap = next - i + 1, k = i; k < next; k++)
                all[k] = from + (to - from) * (k - i + 1) / gap;
            i = next;
        }
        return all;
    }

    /// <summary>The line as a curve from 0 to 1.</summary>
    public Curve ToCurve()
    {
        var times = Times(1, Jumps);
        var values = Values.ConvertAll(static text => (AnimValue)new() { Number = new((float)TextForms.Read(typeof(float), text)) }).ToArray();
        var slopes = Jumps || IsStraight ? null : AnimTrack.SmoothSlopes(times, values, loops: false);
        var keys = new CurveKey[times.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            float before = Jumps ? float.PositiveInfinity : slopes != null ? slopes[i].X : Slope(i - 1), after = slopes != null || Jumps ? before : Slope(i);
            keys[i] = new CurveKey(times[i], values[i].Number.X, before, after);
        }
        return new Curve(keys);

        float Slope(int i) => i < 0 || i + 1 >= times.Length ? 0 : (values[i + 1].Number.X - values[i].Number.X) / Math.Max(times[i + 1] - times[i], 1e-6f);
    }
}
