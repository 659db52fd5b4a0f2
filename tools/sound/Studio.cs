using System.Diagnostics;
using static Cloverfold.Sounds.Dsp;

namespace Cloverfold.Sounds;

/// <summary>Turns the texts into finished sounds: mixes, puts them into a room, sets their loudness.</summary>
sealed class Studio(string texts)
{
    readonly Dictionary<object, object> kit = Words.File(Path.Combine(texts, "kit.yaml"));

    Words Voice(object map)
    {
        var own = Words.From(map);
        string name = own.Word("voice");
        if (name == "")
            return own;
        var voices = (Dictionary<object, object>)kit["voices"];
        return own.Over(Voice(voices.TryGetValue(name, out var v) ? v : throw new FormatException($"no voice is called '{name}'")));
    }

    double Target(string category) => Words.From(kit["loudness"]).Number(category, double.NaN) is var t && !double.IsNaN(t) ? t : throw new FormatException($"no category is called '{category}'");

    /// <summary>Renders an effect from its layers of voices. Another `take` is the same sound with other random values.</summary>
    public Sound Effect(string name, Dictionary<object, object> map, int take)
    {
        var w = Words.From(map);
        var layers = ((List<object>)map["layers"]).Select(Voice).ToArray();
        Sound dry = new(Rate * 6), send = new(Rate * 6);
        for (int l = 0; l < layers.Length; l++)
        {
            var layer = layers[l];
            Random chance = new(Seed($"{name} {l} {take}"));
            double tune = Math.Pow(2, chance.Bell() * w.Number("vary", w["takes"] == null ? 0 : .25) / 12);
            var moments = layer.List("at", "0");
            int count = (int)layer.Number("times", Math.Max(moments.Length, layer.List("note").Length));
            double every = layer.Number("every", 0), human = layer.Number("human", 0);
            var line = new double[dry.Length];
            for (int i = 0; i < count; i++)
            {
                double at = layer.Number("at", 0, chance, i) + every * i + human * chance.Bell();
                double force = Math.Clamp(layer.Number("force", .8, chance, i) * (1 + .04 * chance.Bell()), .05, 1);
                var sound = Voices.Play(layer, new(layer.Number("note", 440, chance, i) * tune, layer.Number("length", .2, chance, i), force, i, 0, chance));
                int start = (int)(Math.Max(0, at) * Rate);
                for (int s = 0; s < sound.Length && start + s < line.Length; s++)
                    line[start + s] += sound[s];
            }
            // Each layer is normalised by its loudest 50 ms, so that the levels in the text are comparable.
            double gain = Gain(layer.Number("level", 0) - 20 - Loudness(new(line, line), .05).Loudest), room = Gain(layer.Number("room", w.Number("room", -14)));
            double pan = (layer.Number("pan", 0) + 1) * Math.PI / 4;
            for (int s = 0; s < line.Length; s++)
            {
                double x = line[s] * gain, left = x * Math.Cos(pan) * 1.414, right = x * Math.Sin(pan) * 1.414;
                dry.Left[s] += left; dry.Right[s] += right;
                send.Left[s] += left * room; send.Right[s] += right * room;
            }
            Complain($"{name}, layer {l + 1}", layer);
        }
        Room(send, dry, w.Number("tail", .45), w.Number("size", .55), w.Number("warm", 4200));
        if (w.Word("stereo") == "")
            for (int s = 0; s < dry.Length; s++)
                dry.Left[s] = dry.Right[s] = (dry.Left[s] + dry.Right[s]) / 2;
        Shine(dry, w.Number("shine", 3));
        var done = Trim(dry, w.Number("end", 9));
        Finish(done, w.Number("drive", .7), s => Loudness(s).Loudest, Target(w.Word("for")) + w.Number("trim", 0), -2.5);
        Complain(name, w);
        return done;
    }

    /// <summary>Cuts the silence off both ends; the last fifth fades.</summary>
    static Sound Trim(Sound s, double end)
    {
        double floor = s.Peak * Gain(-54);
        int first = 0, last = s.Length - 1;
        while (first < last && Math.Abs(s.Left[first]) + Math.Abs(s.Right[first]) < floor / 4)
            first++;
        while (last > first && Math.Abs(s.Left[last]) + Math.Abs(s.Right[last]) < floor)
            last--;
        last = Math.Min(last + Rate / 100, Math.Min(s.Length, first + (int)(end * Rate)));
        Sound cut = new(s.Left[first..last], s.Right[first..last]);
        int fade = cut.Length / 5;
        for (int i = 0; i < fade; i++)
        {
            double f = Ease((double)i / fade);
            cut.Left[^(i + 1)] *= f;
            cut.Right[^(i + 1)] *= f;
        }
        for (int i = 0; i < 24; i++)
        {
            cut.Left[i] *= i / 24.0;
            cut.Right[i] *= i / 24.0;
        }
        return cut;
    }

    /// <summary>Gentle saturation, then the wanted loudness; no peak above the ceiling.</summary>
    static void Finish(Sound s, double drive, Func<Sound, double> measure, double target, double ceiling)
    {
        double scale = drive / Math.Max(s.Peak, 1e-9);
        s.Each(x => Math.Tanh(x * scale));
        double gain = Math.Min(Gain(target - measure(s)), Gain(ceiling) / s.Peak);
        s.Each(x => x * gain);
    }

    /// <summary>
    /// A piece of music. Without an `ending` it loops without a seam: what rings on after the end is added to the beginning. With one, its last notes
    /// ring for so many seconds.
    /// </summary>
    public (Sound Mix, Dictionary<string, Sound> Stems, Score Score) Music(string name, Dictionary<object, object> song)
    {
        var w = Words.From(song);
        var players = ((Dictionary<object, object>)song["instruments"]).ToDictionary(p => (string)p.Key, p => Voice(p.Value));
        Score score = new(song, w.List("order"), players);
        double ending = w.Number("ending", 0), tempo = w.Number("tempo", 96), meter = w.Number("meter", 4), swing = w.Number("swing", .5), human = w.Number("human", 6) / 1000;
        double Clock(double bars)
        {
            double beats = bars * meter, beat = Math.Floor(beats + 1e-9), x = Math.Max(0, beats - beat);
            return (beat + (x < .5 ? x * 2 * swing : swing + (x - .5) * 2 * (1 - swing))) * 60 / tempo;
        }
        int loop = (int)Math.Round(Clock(score.Bars) * Rate), whole = loop + Rate * 8;
        var stems = players.ToDictionary(p => p.Key, p => Play(name + p.Key, p.Value, score.Parts[p.Key]));

        Sound Play(string seed, Words player, List<Written> part)
        {
            Sound stem = new(whole);
            double wide = player.Number("wide", 0), pan = player.Number("pan", 0), strum = player.Number("strum", 14) / 1000, hold = player.Number("hold", 1);
            for (int side = 0; side < (wide > 0 ? 2 : 1); side++)
            {
                Random chance = new(Seed($"{seed} {side}"));
                double turn = (pan + (side == 0 ? -wide : wide) + 1) * Math.PI / 4, left = Math.Cos(turn), right = Math.Sin(turn), drag = 0;
                double middle = part.Count == 0 ? 0 : part.Average(n => n.Key);
                var notes = part.Select((n, i) =>
                {
                    double beat = n.Start * meter % 1, stress = beat < .01 ? n.Start % 1 < .01 ? 1.07 : 1 : .93;
                    drag = .7 * drag + human * .6 * chance.Bell(); // players drift, they do not jump
                    double start = Clock(n.Start) + drag + n.Strum * strum * (1 + .2 * chance.Bell()), length = (Clock(n.Start + n.Length) - Clock(n.Start)) * hold;
                    stress *= 1 + Math.Clamp((n.Key - middle) * .012, -.1, .1); // a melody swells as it climbs
                    double force = Math.Clamp(n.Force * stress * (1 + .07 * chance.Bell()), .08, 1), hertz = n.Key > 0 ? Theory.Hertz(n.Key) : player.Number("note", 262);
                    return (From: ending > 0 ? (int)Math.Max(start * Rate, 0) : (int)(start * Rate + loop) % loop, Note: new Note(hertz, length, force, i, n.Slurred ? Theory.Hertz(n.From) : 0, new(chance.Next())));
                }).ToArray();
                var line = new double[whole];
                foreach (var (from, sound) in notes.AsParallel().AsOrdered().Select(n => (n.From, Voices.Play(player, n.Note))))
                    for (int s = 0; s < sound.Length && from + s < whole; s++)
                        line[from + s] += sound[s];
                for (int s = 0; s < whole; s++)
                {
                    stem.Left[s] += line[s] * left;
                    stem.Right[s] += line[s] * right;
                }
            }
            double gain = part.Count == 0 ? 0 : Gain(player.Number("level", 0) - 20 - Loudness(stem, .1).Loudest);
            stem.Each(x => x * gain);
            return stem;
        }

        Sound mix = new(whole), send = new(whole);
        foreach (var (key, stem) in stems)
        {
            double room = Gain(players[key].Number("room", -12));
            for (int s = 0; s < whole; s++)
            {
                mix.Left[s] += stem.Left[s]; mix.Right[s] += stem.Right[s];
                send.Left[s] += stem.Left[s] * room; send.Right[s] += stem.Right[s] * room;
            }
            Complain($"{name}, {key}", players[key]);
        }
        Room(send, mix, w.Number("tail", 1.3), w.Number("size", 1), w.Number("warm", 4500));
        Shine(mix, w.Number("shine", 5));
        Sound done = ending > 0 ? RingOut(mix, loop, (int)(ending * Rate)) : Calmest(Fold(mix, loop));
        Finish(done, w.Number("drive", .7), s => Loudness(s).Whole, Target("music") + w.Number("trim", 0), -1.5);
        Complain(name, w);
        return (done, stems.ToDictionary(s => s.Key, s => Fold(s.Value, loop)), score);
    }

    /// <summary>Lets the last notes fade for some samples after the last bar.</summary>
    static Sound RingOut(Sound s, int bars, int rest)
    {
        Sound cut = new(s.Left[..(bars + rest)], s.Right[..(bars + rest)]);
        for (int i = 0; i < rest; i++)
        {
            double f = Ease((double)i / rest);
            cut.Left[^(i + 1)] *= f;
            cut.Right[^(i + 1)] *= f;
        }
        return cut;
    }

    static Sound Fold(Sound s, int loop)
    {
        Sound folded = new(s.Left[..loop], s.Right[..loop]);
        for (int i = loop; i < s.Length; i++)
        {
            folded.Left[i - loop] += s.Left[i];
            folded.Right[i - loop] += s.Right[i];
        }
        return folded;
    }

    /// <summary>Lifts what lies above 1.8 kHz, gently.</summary>
    static void Shine(Sound s, double decibels)
    {
        double keep = Math.Exp(-2 * Math.PI * 1800 / Rate), lift = Gain(decibels);
        foreach (var y in new[] { s.Left, s.Right })
        {
            double low = 0;
            for (int i = 0; i < y.Length; i++)
            {
                low = y[i] + (low - y[i]) * keep;
                y[i] = low + (y[i] - low) * lift;
            }
        }
    }

    /// <summary>
    /// Moves the loop's seam to the quietest moment of the last 50 ms. Compression leaves an artefact there, which the first beat then covers.
    /// </summary>
    static Sound Calmest(Sound s)
    {
        double Level(int back) => Enumerable.Range(s.Length - back - 48, 96).Sum(i => Math.Abs(s.Left[i % s.Length]) + Math.Abs(s.Right[i % s.Length]));
        int best = Enumerable.Range(0, 50).Select(i => i * Rate / 1000).MinBy(Level);
        return new([.. s.Left[^best..], .. s.Left[..^best]], [.. s.Right[^best..], .. s.Right[..^best]]);
    }

    /// <summary>Returns the same seed for the same text on every machine, so that a sound changes only when its text does.</summary>
    static int Seed(string text) => text.Aggregate(17, (h, c) => unchecked(h * 31 + c));

    static void Complain(string where, Words w)
    {
        if (w.Unread.ToArray() is { Length: > 0 } odd)
            Console.Error.WriteLine($"{where}: nothing reads {string.Join(", ", odd)}");
    }

    /// <summary>Writes a WAV of 32-bit floats; for ".ogg" lets oggenc pack it, with the mark of its text inside.</summary>
    public static void Save(Sound s, string path, string mark = "")
    {
        bool one = s.Left.AsSpan().SequenceEqual(s.Right), pack = path.EndsWith(".ogg");
        string wav = pack ? Path.ChangeExtension(path, ".wav") : path;
        int channels = one ? 1 : 2, bytes = s.Length * 4 * channels;
        using (BinaryWriter file = new(File.Create(wav)))
        {
            file.Write("RIFF"u8); file.Write(36 + bytes); file.Write("WAVEfmt "u8); file.Write(16);
            file.Write((short)3); file.Write((short)channels); file.Write(Rate); file.Write(Rate * 4 * channels); file.Write((short)(4 * channels)); file.Write((short)32);
            file.Write("data"u8); file.Write(bytes);
            for (int i = 0; i < s.Length; i++)
            {
                file.Write((float)s.Left[i]);
                if (!one)
                    file.Write((float)s.Right[i]);
            }
        }
        if (!pack)
            return;
        // Music is nearly all of the size, and it plays softly.
        string quality = s.Length > 20 * Rate ? "3" : "5";
        using var run = Process.Start("oggenc", ["-Q", "--serial", "1", "-q", quality, "-c", MarkName + mark, "-o", path, wav]);
        run.WaitForExit();
        File.Delete(wav);
        if (run.ExitCode != 0)
            throw new IOException($"oggenc could not pack {path}");
    }

    const string MarkName = "TEXT=";

    /// <summary>Returns the hash that a file was saved with, if it has one.</summary>
    public static string MarkOf(string path)
    {
        using var file = File.OpenRead(path);
        var head = new byte[4096];
        string text = Encoding.Latin1.GetString(head, 0, file.ReadAtLeast(head, head.Length, false));
        int at = text.IndexOf(MarkName, StringComparison.Ordinal);
        return at < 0 || at + 21 > text.Length ? "" : text.Substring(at + MarkName.Length, 16);
    }
}
