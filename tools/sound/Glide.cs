namespace Cloverfold.Sounds;

/// <summary>A value that may move while a sound lasts, written "300>900@.2>500": from 300 to 900 at 20 % of the length, then to 500.</summary>
readonly record struct Glide(double[] At, double[] Value)
{
    public double First => Value[0];

    /// <summary>The value at x (0 to 1), moving in straight lines.</summary>
    public double Line(double x)
    {
        int i = 1;
        while (i < At.Length && x >= At[i])
            i++;
        if (i >= At.Length || x <= At[0])
            return i >= At.Length ? Value[^1] : Value[0];
        return Value[i - 1] + (Value[i] - Value[i - 1]) * (x - At[i - 1]) / (At[i] - At[i - 1]);
    }

    /// <summary>The same for pitches: even in semitones.</summary>
    public Glide Logs() => this with { Value = [.. Value.Select(v => Math.Log(Math.Max(v, 1e-9)))] };
}
