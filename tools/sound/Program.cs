using System.Security.Cryptography;
using Cloverfold.Sounds;
using static Cloverfold.Sounds.Dsp;

// Renders the sounds whose text has changed into content/sounds. See README.md.
const string usage = "tools/sound/render [--all] [--wav FOLDER] [--stems FOLDER] [NAME...]";
string texts = "tools/sound/scores", target = Path.GetFullPath("content/sounds"), ending = ".ogg";
string? stemFolder = null;
bool all = false;
HashSet<string> wanted = [];
for (int i = 0; i < args.Length; i++)
    switch (args[i])
    {
        case "--all": all = true; break;
        case "--wav" when i + 1 < args.Length: (target, ending) = (args[++i], ".wav"); break;
        case "--stems" when i + 1 < args.Length: stemFolder = args[++i]; break;
        case var odd when odd.StartsWith('-'): Console.Error.WriteLine(usage); return 1;
        case var name: wanted.Add(name); break;
    }

string kit = File.ReadAllText(Path.Combine(texts, "kit.yaml"));
Studio studio = new(texts);
int rendered = 0;
Directory.CreateDirectory(Path.Combine(target, "music"));

var effects = Directory.GetFiles(Path.Combine(texts, "effects"), "*.yaml").SelectMany(Words.File).ToDictionary();
Parallel.ForEach(effects, effect =>
{
    var (name, map) = ((string)effect.Key, (Dictionary<object, object>)effect.Value);
    if (!Wanted(name))
        return;
    string mark = Mark(Words.Write(map));
    int takes = int.Parse(map.GetValueOrDefault("takes") as string ?? "1");
    for (int take = 0; take < takes; take++)
        Render(takes > 1 ? $"{name}-{take + 1}" : name, mark, () => studio.Effect(name, map, take));
});

foreach (string path in Directory.GetFiles(Path.Combine(texts, "music"), "*.yaml").Order())
{
    string name = Path.GetFileNameWithoutExtension(path);
    if (!Wanted(name))
        continue;
    Render("music/" + name, Mark(File.ReadAllText(path)), () =>
    {
        var (mix, stems, score) = studio.Music(name, Words.File(path));
        if (stemFolder != null)
            SaveStems(Path.Combine(stemFolder, name), stems, score);
        return mix;
    });
}
Console.WriteLine(rendered == 0 ? "no text has changed" : $"{rendered} sounds rendered");
return 0;

bool Wanted(string name) => wanted.Count == 0 || wanted.Contains(name);

// Each file carries the hash of the text that it was rendered from.
string Mark(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(kit + text)))[..16];

void Render(string name, string mark, Func<Sound> make)
{
    string path = Path.Combine(target, name + ending);
    if (!all && stemFolder == null && File.Exists(path) && Studio.MarkOf(path) == mark)
        return;
    var sound = make();
    Studio.Save(sound, path, mark);
    Interlocked.Increment(ref rendered);
    var (whole, loudest) = Loudness(sound);
    Console.WriteLine($"{name,-18}{(double)sound.Length / Rate,7:F2} s   loudest {loudest,5:F1}   whole {whole,5:F1}   peak {Decibels(sound.Peak),5:F1} dB");
}

// Saves each instrument separately with its notes, for checking a piece.
static void SaveStems(string folder, Dictionary<string, Sound> stems, Score score)
{
    Directory.CreateDirectory(folder);
    foreach (var (key, stem) in stems)
        Studio.Save(stem, Path.Combine(folder, key + ".wav"));
    File.WriteAllLines(Path.Combine(folder, "notes.txt"), score.Parts.SelectMany(p => p.Value.Select(n => $"{p.Key} {n.Start:F4} {n.Length:F4} {n.Key} {n.Force:F2}"))
        .Concat(score.Chords.Select(c => $"chord {c.Start:F4} {c.Name}")));
}
