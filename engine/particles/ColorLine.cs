/*
 * Blends linearly between colours at key times, which the constructor spaces evenly and KeyLine
 * reads from text.
 */
namespace Vantor.Engine;

/// <summary>A colour gradient from 0 to 1: `FFFFFF > FFE080@0.7 > FF800000`.</summary>
public sealed class ColorLine : IMadeFromText
{
    [Stored] Color[] colors = [Color.White];
    [Stored] float[] times = [0];

    public ColorLine() { }

    public ColorLine(params Color[] evenly)
    {
        colors = evenly;
        times = new float[evenly.Length];
        for (int i = 1; i < times.Length; i++)
            times[i] = i / (times.Length - 1f);
    }

    public Color Evaluate(float t)
    {
        int next = 0;
        // Finds the first key after t. Keys at 0, 0.7 and 1 with t = 0.85 give next = 2 and a
        // share of 0.5. Outside the keys, the end colours hold.
        while (next < times.Length && times[next] <= t)
            next++;
        if (next == 0)
            return colors[0];
        return next == times.Length ? colors[^1] : Color.Lerp(colors[next - 1], colors[next], (t - times[next - 1]) / (times[next] - times[next - 1]));
    }

    void IMadeFromText.MakeFromText(string text)
    {
        var line = new KeyLine(text);
        colors = line.Values.ConvertAll(static one => (Color)TextForms.Read(typeof(Color), one)).ToArray();
        times = line.Times(1, jumps: false);
    }
}
