/*
 * Evaluates a cubic Hermite piece between the two keys around a time, while the factory methods
 * only choose keys and slopes. The search runs from the first key and relies on their order, which
 * nothing here checks or restores.
 */
namespace Vantor.Engine;

/// <summary>A smooth curve through keys in order of time. It is constant before the first key and after the last.</summary>
public sealed class Curve
{
    [Description("the keys, earliest first")]
    public CurveKey[] Keys;

    /// <summary>From 0 to 1 in one second, level at both ends.</summary>
    public Curve() : this(new CurveKey(0, 0), new CurveKey(1, 1)) { }

    public Curve(params CurveKey[] keys) => Keys = keys;

    public static Curve Linear(float startTime = 0, float startValue = 0, float endTime = 1, float endValue = 1)
    {
        // Equal times would divide by zero, so the slope is 0 then.
        float slope = endTime == startTime ? 0 : (endValue - startValue) / (endTime - startTime);
        return new(new CurveKey(startTime, startValue, slope, slope), new CurveKey(endTime, endValue, slope, slope));
    }

    public static Curve EaseInOut(float startTime = 0, float startValue = 0, float endTime = 1, float endValue = 1) =>
        new(new CurveKey(startTime, startValue), new CurveKey(endTime, endValue));

    public static Curve Constant(float value, float startTime = 0, float endTime = 1) =>
        new(new CurveKey(startTime, value), new CurveKey(endTime, value));

    public float Evaluate(float time)
    {
        var keys = Keys;
        if (keys.Length == 0)
            return 0;
        // Written as a negation so that NaN ends here too.
        if (!(time > keys[0].Time))
            return keys[0].Value;
        int next = 1;
        // Among keys at the same time the last one wins, so the piece found never has length zero.
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == keys.Length)
            return keys[^1].Value;
        ref var a = ref keys[next - 1];
        ref var b = ref keys[next];
        // A step holds the earlier value until the next key's time.
        if (float.IsInfinity(a.SlopeOut) || float.IsInfinity(b.SlopeIn))
            return a.Value;
        // Slopes are per unit of time, hence the factor length. The default curve at 0.25 gives 3
        // * 0.0625 - 2 * 0.015625 = 0.15625.
        float length = b.Time - a.Time, t = (time - a.Time) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.SlopeOut
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.SlopeIn;
    }
}
