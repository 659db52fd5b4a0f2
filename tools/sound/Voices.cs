/*
 * Renders one note into an array of samples, Rate of them to a second. Play picks a method by the
 * "kind" word, then filters, scales and fades what it returns. Struck and Plucked add up fading
 * sines with Ring, then shape the start with Soften and Knock; Blown, Noise and Throat work sample
 * by sample and refresh their slower controls once in 16 samples. Random values are drawn in
 * sequence from the note's Chance, so adding, removing or reordering a draw changes the ones after
 * it.
 */
using static System.Math;
using static Cloverfold.Sounds.Dsp;

namespace Cloverfold.Sounds;

/// <summary>The five ways to make a sound; all timbres are numbers in the text.</summary>
static class Voices
{
    public static double[] Play(Words w, Note note)
    {
        string kind = w.Word("kind");
        var sound = kind switch
        {
            "struck" => Struck(w, note),
            "plucked" => Plucked(w, note),
            "blown" => Blown(w, note),
            "noise" => Noise(w, note),
            "throat" => Throat(w, note),
            _ => throw new FormatException($"no kind of voice is called '{kind}'"),
        };
        Cut(sound, w.Number("high", 0), w.Number("low", 0, note.Chance, note.Item));
        // Loudness follows force on a curve: force .5 gives a gain of about .38.
        double gain = Pow(note.Force, 1.4);
        for (int i = 0; i < sound.Length; i++)
            sound[i] *= gain;
        // The last 8 ms ramp down to exactly zero on the final sample, so a sound cut off in
        // mid-ring does not click. This comes after Cut so that filtering cannot disturb the
        // ending.
        int fade = Min(sound.Length, Rate / 125);
        for (int i = 0; i < fade; i++)
            sound[^(i + 1)] *= (double)i / fade;
        return sound;
    }

    /// <summary>A bar, bell, tine or block of wood: a few fading tones, and the knock of the mallet.</summary>
    static double[] Struck(Words w, Note note)
    {
        var (hz, chance) = (note.Hertz, note.Chance);
        // Higher notes die sooner: with shrink at .6, 880 Hz lasts about .66 of the decay at 440.
        // Force moves the mallet's corner frequency from half its value to one and a half times,
        // so harder blows sound brighter.
        double decay = w.Number("decay", 1, chance, note.Item) * Pow(440 / hz, w.Number("shrink", .6)), soft = w.Number("mallet", 4000) * (.5 + note.Force);
        double beat = w.Number("beat", 0), wild = w.Number("wild", .001);
        double[] modes = w.Numbers("modes", "1"), levels = w.Numbers("levels", "0"), decays = w.Numbers("decays", "1");
        // The buffer limits every mode, including those whose own decay is longer; the fade in
        // Play covers the cut.
        var y = new double[(int)(Rate * (Min(decay * 1.25, 7) + .03))];
        for (int i = 0; i < modes.Length; i++)
        {
            // The first mode takes a tenth of the random detuning, so the note stays in tune while
            // its overtones scatter.
            double f = hz * modes[i] * (1 + (i == 0 ? .1 : 1) * wild * chance.Bell());
            // Short level and decay lists repeat over the modes. A mode at the corner frequency is
            // halved, and one at twice that frequency falls to a fifth.
            double level = Gain(levels[i % levels.Length] + chance.Bell()) / (1 + f * f / soft / soft), t = decay * decays[i % decays.Length];
            // Two tones set "beat" hertz apart swell that many times a second. Their shares, .6
            // and .4, are unequal, so the dips do not reach silence.
            Ring(y, f - beat / 2, level * (beat > 0 ? .6 : 1), t);
            if (beat > 0)
                Ring(y, f + beat / 2, level * .4, t);
        }
        // Soften runs before Knock, or it would also blunt the noise of the impact.
        Soften(y, w.Number("attack", .0012));
        Knock(w, y, note);
        return y;
    }

    /// <summary>A string as the sum of its partials, each with its own fading; the body of the instrument colours them and answers the pluck.</summary>
    static double[] Plucked(Words w, Note note)
    {
        var (hz, chance) = (note.Hertz, note.Chance);
        double decay = w.Number("decay", 3) * Pow(110 / hz, .45), damp = w.Number("damp", 1200), place = w.Number("place", .2) * (1 + .06 * chance.Bell());
        double bright = w.Number("bright", 1800) * (.55 + .9 * note.Force), stiff = w.Number("stiff", .00004), mute = w.Number("mute", .16);
        var body = w.Numbers("body", "102 205 410");
        // The string sounds until it dies away or until the note ends and the mute has acted,
        // whichever is sooner.
        double ring = Min(decay * 1.1, note.Seconds + mute);
        var y = new double[(int)(Rate * (ring + .02))];
        for (int n = 1; n <= 48; n++)
        {
            // Stiffness pushes upper partials sharp: with stiff at .00004, the tenth lies about
            // .2% above ten times the pitch. Frequency rises with n, so the loop can stop at the
            // first partial over the limit.
            double f = n * hz * Sqrt(1 + stiff * n * n);
            if (f > 9000)
                break;
            // A partial right on a body resonance gains .5 over the floor of .7, and less the
            // further it lies to either side.
            double colour = .7 + body.Sum(b => .5 / (1 + Pow((f / b - b / f) * 3, 2)));
            // Plucking at a fraction of the string weakens the partials with a node there: at
            // exactly .2, the fifth, tenth and so on vanish.
            double level = Abs(Sin(PI * n * place)) / n / (1 + f * f / bright / bright) * colour * Gain(1.2 * chance.Bell());
            double t = decay / (1 + Pow(f / damp, 1.3));
            // Each partial is a strong tone and a weaker, slightly detuned one that lasts 1.7
            // times as long, giving a quick first fall and a slowly beating tail.
            Ring(y, f, level * .72, t, chance.NextDouble() * .5);
            Ring(y, f * (1 + .0009 * chance.White()), level * .28, t * 1.7, chance.NextDouble());
        }
        foreach (double b in body)
            Ring(y, b * (1 + .02 * chance.Bell()), Gain(w.Number("thump", -20)) * 100 / b, .14);
        Soften(y, w.Number("attack", .0022));
        Knock(w, y, note);
        // After the note ends, each sample's gain shrinks by a constant factor that reaches .001
        // after "mute" seconds. If the string has died before then, the loop has nothing to do.
        double fall = Pow(.001, 1 / (mute * Rate)), left = 1;
        for (int i = (int)(note.Seconds * Rate); i < y.Length; i++)
            y[i] *= left *= fall;
        return y;
    }

    /// <summary>A held tone with overtones, vibrato and breath: flutes, whistles, pops, drops, pads.</summary>
    static double[] Blown(Words w, Note note)
    {
        var (chance, k) = (note.Chance, note.Item);
        double attack = w.Number("attack", .004), release = w.Number("release", .03), fall = w.Number("fall", 0, chance, k);
        double depth = w.Number("vibrato", 0), speed = w.Number("speed", 5.1) * (1 + .05 * chance.Bell()), gather = w.Number("bright", 0);
        Glide bend = w.Glide("bend", 1, chance, k).Logs(), shape = w.Glide("shape", 1, chance, k);
        var partials = w.Numbers("partials", "0").Select(Gain).ToArray();
        double breath = Gain(w.Number("breath", -90)), air = Gain(w.Number("air", -90)), spread = w.Number("spread", 0);
        int voices = (int)w.Number("voices", 1), length = (int)(Rate * (note.Seconds + release));
        var y = new double[length];
        for (int v = 0; v < voices; v++)
        {
            // Voices spread evenly in cents: three with spread 10 sit at -10, 0 and +10. The test
            // for more than one voice also avoids dividing by zero.
            double phase = voices > 1 ? chance.NextDouble() : 0, drift = 0, tune = Pow(2, (voices > 1 ? spread * (2.0 * v / (voices - 1) - 1) : 0) / 1200);
            double sway = chance.NextDouble() * 6, hz = 0, less = 1, level = 0, rise = 0;
            Filter tube = new(note.Hertz, 3), wind = new(2800, .8);

            double Wave(double t) => Sin(2 * PI * speed * t + sway) * Ease((t - .18) / .4);
            double Level(double t) => Ease(t / attack) * Ease((note.Seconds + release - t) / release) * shape.Line(t / note.Seconds)
                * (fall > 0 ? Pow(.001, t / fall) : 1) * (1 + depth * Wave(t));

            for (int i = 0; i < length; i++)
            {
                double t = (double)i / Rate;
                if (i % 16 == 0)
                {
                    // A random walk with a weak pull back to zero, so the pitch wanders without
                    // running away.
                    drift += .02 * (chance.White() - drift * .05);
                    // A slurred note starts at the pitch of From and reaches its own within 35 ms.
                    double slur = note.From > 0 ? Log(note.From / note.Hertz) * (1 - Ease(t / .035)) : 0;
                    // Pitch changes add up as logarithms. A depth of 1 swings by a factor of
                    // e^.0578, about 1.06, which is one semitone.
                    hz = note.Hertz * tune * Exp(bend.Line(t / note.Seconds) + slur + depth * (Wave(t) + drift) * .0578);
                    // Each further partial is multiplied by this once more, so quiet moments lose
                    // their overtones: at level .5 and bright 1, the third is scaled by .25.
                    // Bright 0 leaves them alone.
                    less = Pow(level, gather);
                    // Aims for the level due 16 samples ahead and walks there in equal steps,
                    // which avoids audible stairs.
                    rise = (Level(t + 16.0 / Rate) - level) / 16;
                }
                level += rise;
                phase += hz / Rate;
                phase -= Floor(phase);
                // The loop gets each overtone from the two before it, as sin((n+1)x) = 2 cos(x)
                // sin(nx) - sin((n-1)x), so one sine and one cosine serve all partials.
                double s1 = Sin(2 * PI * phase), s0 = 0, c = 2 * Cos(2 * PI * phase), sum = 0, shine = 1;
                for (int p = 0; p < partials.Length && hz * (p + 1) < 16000; p++)
                {
                    sum += partials[p] * shine * s1;
                    (s0, s1) = (s1, c * s1 - s0);
                    shine *= less;
                }
                if (breath > 1e-4 || air > 1e-4)
                {
                    double white = chance.White();
                    sum += breath * 4 * tube.Run(white) + air * (1 + 3 * Exp(-t / .03)) * wind.Run(white);
                }
                // Dividing by the root of the voice count holds loudness roughly level, as voices
                // with random phases add in power.
                y[i] += level * sum / Sqrt(voices);
            }
        }
        return y;
    }

    /// <summary>Noise in a moving band: wind, cloth, water, saws; with "grains" a second it crackles like seeds or leaves.</summary>
    static double[] Noise(Words w, Note note)
    {
        var (chance, k) = (note.Chance, note.Item);
        Glide band = w.Glide("band", 1000, chance, k).Logs(), shape = w.Glide("shape", 1, chance, k), grains = w.Glide("grains", 0, chance, k), teeth = w.Glide("teeth", 0, chance, k);
        double q = w.Number("q", .8), attack = w.Number("attack", .002), fall = w.Number("fall", 0, chance, k), bite = w.Number("bite", .8), phase = 0;
        var y = new double[(int)(Rate * note.Seconds)];
        Filter one = new(), two = new();
        for (int i = 0; i < y.Length; i++)
        {
            double t = (double)i / Rate, x = t / note.Seconds;
            // Sample 0 passes this test, so both filters are tuned before their first use.
            if (i % 16 == 0)
            {
                double hz = Exp(band.Line(x));
                one.Tune(hz, q);
                two.Tune(hz, q);
            }
            // With grains, a sample is a click with probability grains / Rate, which averages that
            // many clicks a second; otherwise the noise is continuous. The glide's first value
            // decides which.
            double dust = grains.First > 0 ? chance.NextDouble() * Rate < grains.Line(x) ? chance.White() * 12 : 0 : chance.White();
            double level = Ease(t / attack) * shape.Line(x) * (fall > 0 ? Pow(.001, t / fall) : 1);
            if (teeth.First > 0)
            {
                phase += teeth.Line(x) / Rate;
                // Each tooth starts at full level, sinks towards 1 - bite and jumps back when the
                // phase passes a whole number.
                level *= 1 - bite * Pow(phase - Floor(phase), .7);
            }
            y[i] = level * two.Run(one.Run(dust));
        }
        return y;
    }

    /// <summary>Pulses through a mouth of up to five moving resonances: animals, and also engines and creaks.</summary>
    static double[] Throat(Words w, Note note)
    {
        var (chance, k) = (note.Chance, note.Item);
        Glide pitch = w.Glide("pitch", note.Hertz, chance, k).Logs(), shape = w.Glide("shape", 1, chance, k), breath = w.Glide("breath", .05, chance, k), rasp = w.Glide("rasp", .01, chance, k);
        var mouth = w.List("mouth", "500 1500 2500").Select((_, i) => w.Glide("mouth", 500, chance, i).Logs()).ToArray();
        double[] levels = [.. w.Numbers("levels", "0 -8 -16").Select(Gain)], q = w.Numbers("q", "5");
        // The elements are used without being constructed, which relies on Filter being a struct.
        var shapes = new Filter[mouth.Length];
        double phase = 0, shake = 0, pulse = 1, open = w.Number("open", .6);
        Filter soften = new(w.Number("tilt", 3500), .6);
        var y = new double[(int)(Rate * note.Seconds)];
        for (int i = 0; i < y.Length; i++)
        {
            double x = (double)i / y.Length, level = shape.Line(x), rough = rasp.Line(x);
            if (i % 16 == 0)
            {
                // Moves 12% of the way to a new random target each time, so the roughness in pitch
                // wanders instead of hissing.
                shake += .12 * (chance.White() * 2 - shake);
                for (int m = 0; m < mouth.Length; m++)
                    shapes[m].Tune(Exp(mouth[m].Line(x)), q[m % q.Length]);
            }
            double turn = Exp(pitch.Line(x) + rough * shake) / Rate;
            phase += turn;
            if (phase >= 1)
            {
                phase -= 1;
                // The strength is drawn once a cycle, at the wrap, so it does not jump in the
                // middle of a pulse.
                pulse = 1 + 4 * rough * chance.White();
            }
            // the folds open slowly and shut at once (in 6 samples, or it would alias); what is heard is the change of the flow
            double flow = phase < open ? Sin(PI * phase / open / .62) * Exp(3 * (phase / open - 1)) * Ease((open - phase) / turn / 6) : 0;
            // Breath noise drops to .35 while the folds are shut. Run's result is ignored because
            // the resonances read soften.Low, so this call must precede them.
            soften.Run(pulse * flow * 2 + breath.Line(x) * chance.White() * (phase < open ? 1 : .35));
            for (int m = 0; m < shapes.Length; m++)
                y[i] += level * levels[m % levels.Length] * shapes[m].Run(soften.Low);
        }
        return y;
    }

    /// <summary>Adds a fading sine, made by recursion.</summary>
    static void Ring(double[] into, double hertz, double level, double seconds, double phase = 0)
    {
        if (hertz > 18000 || seconds <= 0)
            return;
        // The fade per sample brings the tone to .001 of its level after "seconds". With c and d,
        // each new sample needs just the last two and no further sine.
        double turn = 2 * PI * hertz / Rate, fade = Pow(.001, 1 / (seconds * Rate)), c = 2 * fade * Cos(turn), d = fade * fade;
        // The recursion needs the sample before the first; it is divided by fade because the tone
        // was that much louder one step earlier.
        double now = level * Sin(phase), before = level * Sin(phase - turn) / fade;
        int n = Min(into.Length, (int)(seconds * 1.4 * Rate));
        for (int i = 0; i < n; i++)
        {
            into[i] += now;
            (now, before) = (c * now - d * before, now);
        }
    }

    static void Soften(double[] y, double seconds)
    {
        // With zero seconds the loop does not run, so the division is not reached.
        for (int i = 0; i < Min(y.Length, seconds * Rate); i++)
            y[i] *= Ease(i / (seconds * Rate));
    }

    /// <summary>The touch of the mallet or finger: a few milliseconds of noise in a band.</summary>
    static void Knock(Words w, double[] y, Note note)
    {
        double level = Gain(w.Number("knock", -90)) * 3, fall = w.Number("touch", .004) * Rate;
        Filter band = new(w.Number("knockat", 1200) * (1 + .1 * note.Chance.Bell()), 1.4);
        // The noise is followed for eight time constants, down to about .0003, and its first 20
        // samples ramp up from zero. It draws random values even when the knock is too quiet to
        // hear.
        for (int i = 0; i < Min(y.Length, fall * 8); i++)
            y[i] += level * band.Run(note.Chance.White()) * Exp(-i / fall) * Min(1, i / 20.0);
    }
}
