namespace Vantor.SDK;

/// <summary>Compares numbers with a tolerance.</summary>
public static class ExGeneric
{
    public static bool IsEqual(float a, float b, float delta = 1e-10f) => Math.Abs(b - a) <= delta;
    public static bool IsEqual(double a, double b, double delta = 1e-10) => Math.Abs((float)(b - a)) <= delta;
}
