/*
 * Turns note and chord names into semitone numbers, frequencies and sets of keys to play. A pitch
 * class counts semitones within an octave, with C as 0; Class reads it from a letter and
 * accidental for both Key and Chord. Voicing takes chord tones as pitch classes, scores sets of
 * real keys and returns the cheapest.
 */
using System.Text.RegularExpressions;

namespace Cloverfold.Sounds;

/// <summary>Names of notes and chords.</summary>
static partial class Theory
{
    /// <summary>
    /// Semitones above the root. Order matters, because Voicing weighs a missing tone by its index;
    /// a ninth is stored as 2, since tones are compared within one octave.
    /// </summary>
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["maj7"] = [0, 4, 7, 11], ["m7"] = [0, 3, 7, 10], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["7sus4"] = [0, 5, 7, 10], ["add9"] = [0, 4, 7, 2], ["9"] = [0, 4, 10, 2], ["maj9"] = [0, 4, 11, 2], ["m9"] = [0, 3, 10, 2],
        ["69"] = [0, 4, 9, 2], ["dim"] = [0, 3, 6], ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10], ["aug"] = [0, 4, 8],
    };

    [GeneratedRegex("^([A-G][#b]?)(.*?)(?:/([A-G][#b]?))?$")] private static partial Regex ChordShape();

    /// <summary>The number of a key: C4 is 60.</summary>
    public static int Key(string name)
    {
        int shift = name.Length > 1 && name[1] is '#' or 'b' ? 1 : 0;
        return 12 * (int.Parse(name[(1 + shift)..]) + 1) + Class(name[..(1 + shift)]);
    }

    /// <summary>
    /// A letter's index in the string is its semitone, so Bb gives 11 - 1 = 10. Cb gives -1, which
    /// lets Key put Cb4 at 59, just below C4.
    /// </summary>
    static int Class(string name) => "C D EF G A B".IndexOf(name[0]) + (name.Length < 2 ? 0 : name[1] == '#' ? 1 : -1);
    public static double Hertz(double key) => 440 * Math.Pow(2, (key - 69) / 12);

    public static (int[] Tones, int Bass) Chord(string name)
    {
        var m = ChordShape().Match(name);
        if (!m.Success || !Kinds.TryGetValue(m.Groups[2].Value, out var kind))
            throw new FormatException($"no chord is called '{name}'");
        int root = Class(m.Groups[1].Value);
        return ([.. kind.Select(k => (root + k + 12) % 12)], (m.Groups[3].Success ? Class(m.Groups[3].Value) : root) % 12);
    }

    /// <summary>The voicing that moves least from the one before, is well spaced, has third and colour tones, and avoids parallel fifths.</summary>
    public static int[] Voicing(int[] tones, int low, int high, int count, int[]? before)
    {
        var keys = Enumerable.Range(low, high - low + 1).Where(k => tones.Contains(k % 12)).ToArray();
        int[] best = [];
        double least = double.MaxValue;
        // Each bit of the mask picks one key, so the work doubles with every candidate key and the
        // range has to stay narrow.
        for (int mask = 0; mask < 1 << keys.Length; mask++)
        {
            if (int.PopCount(mask) != count)
                continue;
            var v = keys.Where((_, i) => (mask >> i & 1) == 1).ToArray();
            double cost = Math.Abs(v.Average() - (low + high) / 2.0) * .4;
            // A missing tone at index 1 costs most. With four tones, losing the one at index 2
            // costs 2 and the root 1; in a triad they cost 9 and 6.
            for (int t = 0; t < tones.Length; t++)
                if (!v.Any(k => k % 12 == tones[t]))
                    cost += t == 1 ? 20 : t == 0 ? tones.Length > 3 ? 1 : 6 : t == 2 && tones.Length > 3 ? 2 : 9;
            for (int i = 1; i < count; i++)
                cost += (v[i] - v[i - 1]) switch { 1 => 14, 2 => 3, > 9 => 6, _ => 0 };
            if (before is { } b)
                for (int i = 0; i < count; i++)
                {
                    cost += Math.Abs(v[i] - b[i]);
                    // Two voices that both move and keep a gap of a fifth or octave are penalised:
                    // 48 and 55 going to 50 and 57 adds 4.
                    for (int j = 0; j < i; j++)
                        if (v[i] != b[i] && v[i] - v[j] == b[i] - b[j] && (v[i] - v[j]) % 12 is 0 or 7)
                            cost += 4;
                }
            if (cost < least)
                (least, best) = (cost, v);
        }
        return best;
    }
}
