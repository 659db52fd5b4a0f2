namespace Cloverfold.Sounds;

/// <summary>A state variable filter (12 dB an octave); Run gives the band, and keeps low and high.</summary>
struct Filter
{
    double a, k, d, s1, s2;
    public double Low, High;

    public Filter(double hertz, double q = .707) => Tune(hertz, q);

    public void Tune(double hertz, double q)
    {
        a = Math.Tan(Math.PI * Math.Clamp(hertz, 10, 21000) / Dsp.Rate);
        k = 1 / q;
        d = 1 / (1 + a * (a + k));
    }

    /// <summary>Returns the band-pass output, which has unity gain at its centre.</summary>
    public double Run(double x)
    {
        High = (x - (a + k) * s1 - s2) * d;
        double band = a * High + s1;
        Low = a * band + s2;
        s1 = a * High + band;
        s2 = a * band + Low;
        return band * k;
    }
}
