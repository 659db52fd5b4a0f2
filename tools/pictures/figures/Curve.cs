namespace Cloverfold.Pictures;

/// <summary>Values spread evenly over a cycle, joined by a smooth closed line.</summary>
sealed class Curve(float[] values)
{
    public float At(float time)
    {
        int count = values.Length;
        if (count == 1)
            return values[0];
        float place = (time - MathF.Floor(time)) * count;
        int index = (int)place;
        float share = place - index;
        // Frames that fall on a value show it exactly.
        if (share < 1e-3f)
            return Value(0);
        if (share > 0.999f)
            return Value(1);
        if (count == 2)
            return float.Lerp(Value(0), Value(1), share * share * (3 - 2 * share));
        float a = Value(-1), b = Value(0), c = Value(1), d = Value(2);
        return b + 0.5f * share * (c - a + share * (2 * a - 5 * b + 4 * c - d + share * (3 * (b - c) + d - a)));

        float Value(int offset) => values[((index + offset) % count + count) % count];
    }
}
