namespace Cloverfold.Sounds;

/// <summary>
/// A piece of music from text. A section has chords and a line for each instrument that plays in it; "|" parts the bars, and the words of a bar share it evenly.
/// Words: a note (F#5), notes at once (G4+B4), "-" holds, "." rests, "x" strikes, "r f o t" the chord's bass, fifth, octave and third, "1".."5" the voices of
/// its voicing, "c" all of them, "a,b" two in the place of one; "!" after it is strong, "?" soft, "'" short, "~" slurred from the note before; "(-4)" sets the strength in decibels from that bar on.
/// </summary>
sealed class Score
{
    public readonly Dictionary<string, List<Written>> Parts = [];
    public readonly List<(double Start, string Name)> Chords = [];
    public readonly double Bars;

    public Score(Dictionary<object, object> song, string[] names, Dictionary<string, Words> instruments)
    {
        var order = names.Select(n => Section((Dictionary<object, object>)song["sections"], n)).ToArray();
        foreach (var s in order)
        {
            var bars = SplitBars(s["chords"]!);
            for (int b = 0; b < bars.Length; b++)
                for (int i = 0; i < bars[b].Length; i++)
                    if (bars[b][i] != "-")
                        Chords.Add((Bars + b + (double)i / bars[b].Length, bars[b][i]));
            Bars += bars.Length;
        }
        foreach (var (name, w) in instruments)
        {
            var voicings = Voicings(w);
            double at = 0;
            Parts[name] = [];
            foreach (var s in order)
            {
                int bars = SplitBars(s["chords"]!).Length;
                if (s[name] is { } line)
                    Read(name, w, SplitBars(line), at, bars, voicings);
                at += bars;
            }
        }
        foreach (var s in order)
            if (s.Unread.FirstOrDefault() is { } odd)
                throw new FormatException($"a section has a line for '{odd}', which is no instrument");
    }

    static Words Section(Dictionary<object, object> all, string name)
    {
        if (!all.TryGetValue(name, out var map))
            throw new FormatException($"no section is called '{name}'");
        var own = Words.From(map);
        return own["like"] is { } other ? own.Over(Section(all, other)) : own;
    }

    static string[][] SplitBars(string text) => [.. text.Split('|').Select(b => b.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)).Where(b => b.Length > 0)];

    int[][] Voicings(Words w)
    {
        var range = w.List("range", "D3 G4");
        int[]? before = null;
        for (int turn = 0; ; turn++) // twice, so that the first follows from the last
        {
            var all = Chords.Select(c => before = Theory.Voicing(Theory.Chord(c.Name).Tones, Theory.Key(range[0]), Theory.Key(range[1]), (int)w.Number("voices", 4), before)).ToArray();
            if (turn == 1)
                return all;
        }
    }

    void Read(string name, Words w, string[][] line, double at, int bars, int[][] voicings)
    {
        var part = Parts[name];
        int floor = Theory.Key(w.Word("floor", "E2")), held = 0;
        double ring = w.Number("ring", 0), dynamic = 0;
        if (bars % line.Length != 0)
            throw new FormatException($"'{name}' has {line.Length} bars in a section of {bars} (near bar {at + 1})");
        for (int b = 0; b < bars; b++)
        {
            foreach (string mark in line[b % line.Length].Where(x => x[0] == '('))
                dynamic = double.Parse(mark.Trim('(', ')'));
            var words = line[b % line.Length].Where(x => x[0] != '(').ToArray();
            for (int i = 0; i < words.Length; i++)
            {
                var pieces = words[i].Split(',');
                for (int p = 0; p < pieces.Length; p++)
                {
                    double step = 1.0 / words.Length / pieces.Length, start = at + b + (double)i / words.Length + p * step;
                    string word = pieces[p];
                    if (word == ".")
                    {
                        held = 0;
                        continue;
                    }
                    if (word == "-")
                    {
                        for (int h = 1; h <= held; h++)
                            part[^h] = part[^h] with { Length = part[^h].Length + step };
                        continue;
                    }
                    double force = .68 * Dsp.Gain(dynamic * .7) * (word.Contains('!') ? 1.28 : word.Contains('?') ? .66 : 1);
                    bool slur = word.Contains('~'), brief = word.Contains('\'');
                    int chord = Math.Max(0, Chords.FindLastIndex(c => c.Start <= start + 1e-6));
                    var keys = Keys(word.Trim('!', '?', '\'', '~'), Chords[chord].Name, voicings[chord], floor).ToArray();
                    double next = chord + 1 < Chords.Count ? Chords[chord + 1].Start : Bars, length = ring > 0 ? Math.Min(ring, Math.Max(next - start, step)) : brief ? step * .45 : step;
                    int from = slur && part.Count > 0 ? part[^1].Key : 0;
                    if (from > 0)
                        part[^1] = part[^1] with { Length = part[^1].Length * 1.06 };
                    for (int k = 0; k < keys.Length; k++)
                        part.Add(new(start, length, keys[k], force, k, slur, from));
                    held = ring > 0 || brief ? 0 : keys.Length;
                }
            }
        }
    }

    static IEnumerable<int> Keys(string word, string chord, int[] voicing, int floor)
    {
        var (tones, bass) = Theory.Chord(chord);
        int root = floor + (bass - floor % 12 + 12) % 12;
        foreach (string one in word.Split('+'))
            if (one == "x")
                yield return 0;
            else if (one == "c")
                foreach (int k in voicing)
                    yield return k;
            else if (one == "r")
                yield return root;
            else if (one == "o")
                yield return root + 12;
            else if (one == "f")
                yield return root - (bass - tones[2] + 12) % 12 is var below && below >= floor ? below : below + 12;
            else if (one == "t")
                yield return root + (tones[1] - bass + 12) % 12;
            else if (int.TryParse(one, out int n))
                yield return voicing[Math.Min(n, voicing.Length) - 1];
            else
                yield return Theory.Key(one);
    }
}
