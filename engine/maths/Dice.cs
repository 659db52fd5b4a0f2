namespace Vantor.Engine;

/// <summary>The game's one source of chance.</summary>
public static class Dice
{
    const int Steps = 1 << 24;
    static Random random = new();

    /// <summary>0 to 1, both included.</summary>
    public static float Value => random.Next(Steps + 1) / (float)Steps;

    /// <summary>0 to 1, without 1.</summary>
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

    /// <summary>A whole number from `min` up to, but without, `max`; `min` when both are equal.</summary>
    public static int Range(int min, int max) => min <= max ? random.Next(min, max) : random.Next(max, min) + 1;

    /// <summary>A number between both, which are included.</summary>
    public static float Range(float min, float max) => float.Lerp(min, max, Value);

    /// <summary>Starts a fixed row of draws.</summary>
    public static void Seed(int seed) => random = new Random(seed);
}
