namespace Cloverfold.Sounds;

static class Dsp
{
    public const int Rate = 48000;
    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);
    public static double Decibels(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));
    public static double White(this Random r) => r.NextDouble() * 2 - 1;
    public static double Bell(this Random r) => (r.NextDouble() + r.NextDouble() + r.NextDouble() + r.NextDouble() - 2) * 1.73;
    public static double Ease(double x) => x <= 0 ? 0 : x >= 1 ? 1 : .5 - .5 * Math.Cos(Math.PI * x);

    public static void Cut(double[] y, double high, double low)
    {
        Filter h = new(high), l = new(low);
        for (int i = 0; i < y.Length; i++)
        {
            if (high > 0)
            {
                h.Run(y[i]);
                y[i] = h.High;
            }
            if (low > 0)
            {
                l.Run(y[i]);
                y[i] = l.Low;
            }
        }
    }

    /// <summary>
    /// A small warm reverb of 16 delay lines that feed each other and lose treble on each pass. It adds its response to `send` into `into`. `seconds`
    /// is the time to fall by 60 dB, and a `size` of 1 is a living room.
    /// </summary>
    public static void Room(Sound send, Sound into, double seconds, double size, double warm)
    {
        const int lines = 16;
        var delay = new double[lines][];
        double[] gain = new double[lines], damp = new double[lines], tap = new double[lines];
        for (int i = 0; i < lines; i++)
        {
            int n = (int)(Rate * size * .0083 * Math.Pow(1.103, i)) * 2 + 1 + i % 3 * 2;
            delay[i] = new double[n];
            gain[i] = Math.Pow(.001, n / (seconds * Rate));
        }
        double keep = Math.Exp(-2 * Math.PI * warm / Rate);
        var smear = new[] { 142, 107, 379, 277, 149, 113, 373, 281 }.Select(n => new double[(int)(n * 1.09 * Math.Min(size, 1.2)) | 1]).ToArray();
        Filter lowLeft = new(160), lowRight = new(160);
        for (int t = 0; t < into.Length; t++)
        {
            double l = t < send.Length ? send.Left[t] : 0, r = t < send.Length ? send.Right[t] : 0, sum = 0;
            lowLeft.Run(l); lowRight.Run(r);
            l = lowLeft.High; r = lowRight.High;
            for (int s = 0; s < 8; s++)
            {
                var line = smear[s];
                ref double x = ref s < 4 ? ref l : ref r;
                double old = line[t % line.Length], now = x + .62 * old;
                line[t % line.Length] = now;
                x = old - .62 * now;
            }
            for (int i = 0; i < lines; i++)
            {
                damp[i] = tap[i] = delay[i][t % delay[i].Length] * gain[i] * (1 - keep) + damp[i] * keep;
                sum += tap[i];
            }
            for (int i = 0; i < lines; i++)
            {
                delay[i][t % delay[i].Length] = tap[i] - sum * 2 / lines + (i % 2 == 0 ? l : r);
                double sign = i % 4 < 2 ? .35 : -.35;
                if (i % 2 == 0)
                    into.Left[t] += sign * tap[i];
                else
                    into.Right[t] += sign * tap[i];
            }
        }
    }

    /// <summary>Loudness after ITU-R BS.1770: of the whole (LUFS, gated) and of the loudest "window" seconds.</summary>
    public static (double Whole, double Loudest) Loudness(Sound sound, double window = .4)
    {
        int hop = Rate / 100, n = sound.Length / hop + 1, wide = (int)(window * 100);
        var power = new double[n + 2 * wide];
        foreach (var channel in new[] { sound.Left, sound.Right })
        {
            double a1 = 0, a2 = 0, b1 = 0, b2 = 0, c1 = 0, c2 = 0;
            for (int i = 0; i < channel.Length; i++)
            {
                double x = channel[i];
                double y = 1.53512485958697 * x - 2.69169618940638 * a1 + 1.19839281085285 * a2 + 1.69065929318241 * b1 - .73248077421585 * b2;
                double z = y - 2 * b1 + b2 + 1.99004745483398 * c1 - .99007225036621 * c2;
                (a2, a1, b2, b1, c2, c1) = (a1, x, b1, y, c1, z);
                power[i / hop + wide] += z * z / hop;
            }
        }
        var blocks = Enumerable.Range(0, power.Length - wide + 1).Select(i => power.AsSpan(i, wide).ToArray().Average()).ToArray();
        double Lufs(double p) => -.691 + 10 * Math.Log10(Math.Max(p, 1e-12));
        var loud = blocks.Where(p => Lufs(p) > -70).DefaultIfEmpty(0).ToArray();
        double gate = loud.Average() / 10;
        return (Lufs(loud.Where(p => p >= gate).Average()), Lufs(blocks.Max()));
    }
}
