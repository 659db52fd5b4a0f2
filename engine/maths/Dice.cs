namespace Vantor.Engine;

/// <summary>The game's random number generator.</summary>
public static class Dice
{
    const int Steps = 1 << 24;
    static Random random = new();

    /// <summary>A random number from 0 to 1, inclusive.</summary>
    public static float Value => random.Next(Steps + 1) / (float)Steps;

    /// <summary>A random number from 0 (inclusive) to 1 (exclusive).</summary>
    public static float Fraction => random.Next(Steps) / (float)Steps;

    /// <summary>A point anywhere in the circle of radius 1.</summary>
    public static Vector2 InCircle
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Fraction * MathF.Tau);
            return new Vector2(cos, sin) * MathF.Sqrt(Value);
        }
    }

    /// <summary>Returns a random integer from `min` (inclusive) to `max` (exclusive), or `min` if they are equal.</summary>
    public static int Range(int min, int max) => min <= max ? random.Next(min, max) : random.Next(max, min) + 1;

    /// <summary>Returns a random number from `min` to `max`, inclusive.</summary>
    public static float Range(float min, float max) => float.Lerp(min, max, Value);

    /// <summary>Restarts the sequence from a seed.</summary>
    public static void Seed(int seed) => random = new Random(seed);
}
