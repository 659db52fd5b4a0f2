namespace Cloverfold.Pictures;

/// <summary>Deterministic noise: the same position always gives the same value.</summary>
static class Noise
{
    /// <summary>Returns a value from 0 to 1 for an integer position.</summary>
    public static float At(int x, int y)
    {
        uint hash = (uint)x * 374761393u + (uint)y * 668265263u;
        hash = (hash ^ hash >> 13) * 1274126177u;
        return ((hash ^ hash >> 16) & 0xffffff) / 16777216f;
    }

    /// <summary>Returns smooth noise between integer positions. With a period, it tiles after that many units.</summary>
    public static float Soft(float x, float y, int period = 0)
    {
        int i = (int)MathF.Floor(x), j = (int)MathF.Floor(y);
        float u = x - i, v = y - j;
        (u, v) = (u * u * (3 - 2 * u), v * v * (3 - 2 * v));
        return (Get(i, j) * (1 - u) + Get(i + 1, j) * u) * (1 - v) + (Get(i, j + 1) * (1 - u) + Get(i + 1, j + 1) * u) * v;

        float Get(int a, int b) => period > 0 ? At((a % period + period) % period, (b % period + period) % period) : At(a, b);
    }

    /// <summary>0 below one edge, 1 above the other, soft between them.</summary>
    public static float Step(float from, float to, float value)
    {
        value = Math.Clamp((value - from) / (to - from), 0, 1);
        return value * value * (3 - 2 * value);
    }
}
