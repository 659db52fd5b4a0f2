namespace Vantor.Engine;

/// <summary>A volume fade, timed by the <see cref="SoundClock"/>.</summary>
struct SoundFade(float from, float to, double start, double length)
{
    /// <summary>Whether both sides of a cross-fade together keep their loudness.</summary>
    public bool EqualPower;

    public readonly float Target => to;

    public readonly bool IsOver(double now) => now >= start + length;

    public readonly float At(double now)
    {
        if (IsOver(now))
            return to;
        float value = float.Lerp(from, to, (float)Math.Clamp((now - start) / length, 0, 1));
        return EqualPower ? MathF.Sin(value * MathF.PI / 2) : value;
    }

    public static SoundFade Full => new(1, 1, 0, 0);
}
