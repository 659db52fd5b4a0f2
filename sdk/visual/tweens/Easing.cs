/*
 * Computes eased values with functions of one shared signature, so that Get can pick them from a
 * table by EaseType, and Curve can wrap the choice for the range 0 to 1. The power curves go
 * through In, Out and InOut, the bounces through easeOutBounce, and the elastic ones through
 * Swing. Only linear and spring clamp the progress; the others calculate with whatever they get.
 * Spring, back and elastic curves pass beyond start or end on the way, so a caller that needs
 * bounds has to clamp the result.
 */
namespace Vantor.SDK;

/// <summary>Easing curves that map a value from 0 to 1 onto the range between a given start and end.</summary>
public static class Easing
{
    /// <summary>
    /// Both overshoot values carry their back curves about a tenth of the way outside the range.
    /// Period is the length of one elastic swing, measured in progress.
    /// </summary>
    const float Overshoot = 1.70158f, InOutOvershoot = 2.5949095f, Period = 0.3f;

    /// <summary>
    /// The number of an EaseType is the index here, so the order has to match that enum. An entry
    /// put in the middle shifts all that follow.
    /// </summary>
    static readonly EaseFunction[] curves =
    [
        easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart, easeOutQuart, easeInOutQuart,
        easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine, easeInExpo, easeOutExpo, easeInOutExpo,
        easeInCirc, easeOutCirc, easeInOutCirc, linear, spring, easeInBounce, easeOutBounce, easeInOutBounce, easeInBack, easeOutBack,
        easeInOutBack, easeInElastic, easeOutElastic, easeInOutElastic,
    ];

    public delegate float EaseFunction(float start, float end, float value);

    /// <summary>Returns the curve of a type. For <see cref="EaseType.punch"/>, which takes other arguments, it returns the linear curve.</summary>
    public static EaseFunction Get(EaseType type) => curves.Get((int)type, linear);

    /// <summary>Returns the curve in the form that <see cref="Motion"/> takes.</summary>
    public static Func<float, float> Curve(EaseType type) => progress => Get(type)(0, 1, progress);

    public static float linear(float start, float end, float value) => start + (end - start) * Math.Clamp(value, 0, 1);

    /// <summary>Between two angles, the shorter way round.</summary>
    public static float clerp(float start, float end, float value) => (end - start) switch
    {
        < -180 => start + (360 - start + end) * value,
        > 180 => start - (360 - end + start) * value,
        var way => start + way * value,
    };

    /// <summary>
    /// Adds a sine that dies away with 1 - value and stretches the sum by a factor that shrinks to
    /// 1. Half way the result is about 1.05 of the way, already past the end; at 1 both extras
    /// vanish and it rests on the end.
    /// </summary>
    public static float spring(float start, float end, float value)
    {
        value = Math.Clamp(value, 0, 1);
        var swing = MathF.Sin(value * MathF.PI * (0.2f + 2.5f * value * value * value)) * MathF.Pow(1 - value, 2.2f) + value;
        return start + (end - start) * swing * (1 + 1.2f * (1 - value));
    }

    public static float easeInQuad(float start, float end, float value) => In(start, end, value, 2);
    public static float easeOutQuad(float start, float end, float value) => Out(start, end, value, 2);
    public static float easeInOutQuad(float start, float end, float value) => InOut(start, end, value, 2);
    public static float easeInCubic(float start, float end, float value) => In(start, end, value, 3);
    public static float easeOutCubic(float start, float end, float value) => Out(start, end, value, 3);
    public static float easeInOutCubic(float start, float end, float value) => InOut(start, end, value, 3);
    public static float easeInQuart(float start, float end, float value) => In(start, end, value, 4);
    public static float easeOutQuart(float start, float end, float value) => Out(start, end, value, 4);
    public static float easeInOutQuart(float start, float end, float value) => InOut(start, end, value, 4);
    public static float easeInQuint(float start, float end, float value) => In(start, end, value, 5);
    public static float easeOutQuint(float start, float end, float value) => Out(start, end, value, 5);
    public static float easeInOutQuint(float start, float end, float value) => InOut(start, end, value, 5);

    public static float easeInSine(float start, float end, float value) => end - (end - start) * MathF.Cos(value * MathF.PI / 2);
    public static float easeOutSine(float start, float end, float value) => start + (end - start) * MathF.Sin(value * MathF.PI / 2);
    public static float easeInOutSine(float start, float end, float value) => start - (end - start) / 2 * (MathF.Cos(MathF.PI * value) - 1);

    /// <summary>
    /// At 0 the factor is 2^-10, so the curve starts about 0.001 of the way past start. easeOutExpo
    /// mirrors this and stops as far short of end.
    /// </summary>
    public static float easeInExpo(float start, float end, float value) => start + (end - start) * MathF.Pow(2, 10 * (value - 1));
    public static float easeOutExpo(float start, float end, float value) => start + (end - start) * (1 - MathF.Pow(2, -10 * value));

    public static float easeInOutExpo(float start, float end, float value)
    {
        // Shifts the progress to -1 to 1. Both branches give 1 at u = 0, so the halves join in the
        // middle.
        var u = value * 2 - 1;
        return start + (end - start) / 2 * (u < 0 ? MathF.Pow(2, 10 * u) : 2 - MathF.Pow(2, -10 * u));
    }

    /// <summary>
    /// Follows a quarter circle. A value above 1 makes the number under the root negative, and the
    /// result is NaN.
    /// </summary>
    public static float easeInCirc(float start, float end, float value) => start + (end - start) * (1 - MathF.Sqrt(1 - value * value));
    public static float easeOutCirc(float start, float end, float value) => start + (end - start) * MathF.Sqrt(1 - (value - 1) * (value - 1));

    public static float easeInOutCirc(float start, float end, float value)
    {
        var u = value * 2;
        return start + (end - start) / 2 * (u < 1 ? 1 - MathF.Sqrt(1 - u * u) : MathF.Sqrt(1 - (u - 2) * (u - 2)) + 1);
    }

    /// <summary>
    /// The out bounce played backwards: it measures from the end and runs on 1 - value.
    /// </summary>
    public static float easeInBounce(float start, float end, float value) => end - easeOutBounce(0, end - start, 1 - value);

    public static float easeOutBounce(float start, float end, float value)
    {
        // Each case gives the lowest point of one parabola as its progress and height. As 7.5625
        // is 2.75 squared, neighbouring parabolas meet at height 1. Value 0.5 takes the second
        // case: 7.5625 * (0.5 - 0.5455)² + 0.75 is about 0.766.
        var (offset, lift) = value switch
        {
            < 1 / 2.75f => (0f, 0f),
            < 2 / 2.75f => (1.5f / 2.75f, 0.75f),
            < 2.5f / 2.75f => (2.25f / 2.75f, 0.9375f),
            _ => (2.625f / 2.75f, 0.984375f),
        };
        return start + (end - start) * (7.5625f * (value - offset) * (value - offset) + lift);
    }

    public static float easeInOutBounce(float start, float end, float value)
    {
        var way = end - start;
        return start + (value < 0.5f ? easeInBounce(0, way, value * 2) / 2 : easeOutBounce(0, way, value * 2 - 1) / 2 + way / 2);
    }

    public static float easeInBack(float start, float end, float value) =>
        start + (end - start) * value * value * ((Overshoot + 1) * value - Overshoot);

    public static float easeOutBack(float start, float end, float value)
    {
        // Progress now runs from -1 to 0, so the cubic term is 0 at the finish and the added 1
        // lands on end.
        value--;
        return start + (end - start) * (value * value * ((Overshoot + 1) * value + Overshoot) + 1);
    }

    public static float easeInOutBack(float start, float end, float value)
    {
        var u = value * 2;
        if (u < 1)
            return start + (end - start) / 2 * u * u * ((InOutOvershoot + 1) * u - InOutOvershoot);
        u -= 2;
        return start + (end - start) / 2 * (u * u * ((InOutOvershoot + 1) * u + InOutOvershoot) + 2);
    }

    /// <summary>
    /// The ends are returned directly because the formula would miss start by about 0.0005 of the
    /// way. For easeOutElastic the same holds at end.
    /// </summary>
    public static float easeInElastic(float start, float end, float value) =>
        IsEnd(value) ? EndOf(start, end, value) : start - (end - start) * MathF.Pow(2, 10 * (value - 1)) * Swing(value - 1);

    public static float easeOutElastic(float start, float end, float value) =>
        IsEnd(value) ? EndOf(start, end, value) : end + (end - start) * MathF.Pow(2, -10 * value) * Swing(value);

    public static float easeInOutElastic(float start, float end, float value)
    {
        if (IsEnd(value))
            return EndOf(start, end, value);
        var u = value * 2 - 1;
        return u < 0 ? start - (end - start) / 2 * MathF.Pow(2, 10 * u) * Swing(u) : end + (end - start) / 2 * MathF.Pow(2, -10 * u) * Swing(u);
    }

    /// <summary>Swings around 0 and comes to rest there.</summary>
    public static float punch(float amplitude, float value) =>
        IsEnd(value) ? 0 : amplitude * MathF.Pow(2, -10 * value) * MathF.Sin(value * 2 * MathF.PI / Period);

    static float In(float start, float end, float value, int power) => start + (end - start) * Power(value, power);
    static float Out(float start, float end, float value, int power) => end - (end - start) * Power(1 - value, power);

    /// <summary>
    /// Each half runs at double speed over half of the way, the second mirrored. From 0 to 1 with
    /// power 2, value 0.25 gives u = 0.5 and 0.125, and value 0.75 gives u = 1.5 and 0.875.
    /// </summary>
    static float InOut(float start, float end, float value, int power)
    {
        var u = value * 2;
        return u < 1 ? start + (end - start) / 2 * Power(u, power) : end - (end - start) / 2 * Power(2 - u, power);
    }

    /// <summary>
    /// Multiplies power - 1 times, so a power of 1 or less returns the value itself.
    /// </summary>
    static float Power(float value, int power)
    {
        var product = value;
        while (--power > 0)
            product *= value;
        return product;
    }

    /// <summary>
    /// The shift by a quarter period makes Swing(0) equal to -1. That puts easeOutElastic on start
    /// at 0, easeInElastic on end at 1, and joins the halves of easeInOutElastic in the middle.
    /// </summary>
    static float Swing(float value) => MathF.Sin((value - Period / 4) * 2 * MathF.PI / Period);

    static bool IsEnd(float value) => ExGeneric.IsEqual(value, 0) || ExGeneric.IsEqual(value, 1);
    /// <summary>
    /// Used only after IsEnd, so 0.5 is enough to tell the two ends apart.
    /// </summary>
    static float EndOf(float start, float end, float value) => value < 0.5f ? start : end;
}
