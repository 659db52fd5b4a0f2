namespace Vantor.Engine;

/// <summary>A particle parameter: a constant, a random value in a range (`0.6..1.2`), or a curve over the effect's time (`2 > 0`).</summary>
public struct ParticleValue(float from, float to) : IMadeFromText
{
    public float From = from, To = to;
    [Description("overrides From and To; it runs from 0 at the effect's start to 1 at its end")]
    public Curve? Curve;

    public static implicit operator ParticleValue(float value) => new(value, value);

    /// <summary>The greatest value that it gives.</summary>
    public readonly float Max
    {
        get
        {
            if (Curve == null)
                return Math.Max(From, To);
            float most = float.MinValue;
            foreach (var key in Curve.Keys)
                most = Math.Max(most, key.Value);
            return most;
        }
    }

    /// <summary>Returns the value at a fraction of the effect's time, or of the range.</summary>
    public readonly float Evaluate(float t) => Curve == null ? float.Lerp(From, To, t) : Curve.Evaluate(t);

    /// <summary>The value for a new particle.</summary>
    internal readonly float Draw(float time, float chance) => Curve == null ? From + (To - From) * chance : Curve.Evaluate(time);

    /// <summary>Multiplies the value by a factor.</summary>
    public static ParticleValue operator *(ParticleValue value, float factor) => new(value.From * factor, value.To * factor)
    {
        Curve = value.Curve == null ? null : new Curve(Array.ConvertAll(value.Curve.Keys, key => new CurveKey(key.Time, key.Value * factor, key.SlopeIn * factor, key.SlopeOut * factor))),
    };

    void IMadeFromText.MakeFromText(string text)
    {
        int dots = text.IndexOf("..", StringComparison.Ordinal);
        if (dots >= 0)
            (From, To) = (Number(text[..dots]), Number(text[(dots + 2)..]));
        else if (text.Contains('>'))
            Curve = new KeyLine(text).ToCurve();
        else
            From = To = Number(text);

        static float Number(string part) => (float)TextForms.Read(typeof(float), part);
    }
}
