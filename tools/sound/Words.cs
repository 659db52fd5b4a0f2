using System.Collections.Concurrent;
using YamlDotNet.Serialization;

namespace Cloverfold.Sounds;

/// <summary>
/// The named values of an effect, layer or instrument. Missing values come from its voice. A value is a list ("C5 E5 G5", used in turn), and each
/// item may be a glide ("300>900") or a random range ("0.2..0.3").
/// </summary>
sealed class Words(Dictionary<string, string> own, Words? under = null)
{
    readonly ConcurrentDictionary<string, bool> read = [];

    public string? this[string name] { get { read[name] = true; return own.GetValueOrDefault(name) ?? under?[name]; } }
    public string Word(string name, string otherwise = "") => this[name] ?? otherwise;
    public string[] List(string name, string otherwise = "") => Word(name, otherwise).Split(' ', StringSplitOptions.RemoveEmptyEntries);
    public IEnumerable<string> Unread => own.Keys.Where(k => !read.ContainsKey(k));
    public Words Over(Words other) => new(own, other) { read = { ["like"] = true, ["voice"] = true } };

    public Glide Glide(string name, double otherwise, Random? chance, int item = 0)
    {
        var list = List(name);
        return list.Length == 0 ? new([0], [otherwise]) : Parse(list[item % list.Length], chance);
    }

    public double Number(string name, double otherwise, Random? chance = null, int item = 0) => Glide(name, otherwise, chance, item).First;
    public double[] Numbers(string name, string otherwise) => [.. List(name, otherwise).Select(w => Parse(w, null).First)];

    static Glide Parse(string word, Random? chance)
    {
        var points = word.Split('>').Select(p => p.Split('@')).ToArray();
        var at = points.Select((p, i) => p.Length > 1 ? Plain(p[1]) : points.Length == 1 ? 0 : i / (points.Length - 1.0)).ToArray();
        return new(at, [.. points.Select(p => Chance(p[0], chance))]);
    }

    static double Chance(string text, Random? chance)
    {
        int dots = text.IndexOf("..", StringComparison.Ordinal);
        if (dots < 0)
            return Plain(text);
        double a = Plain(text[..dots]), b = Plain(text[(dots + 2)..]);
        return a + (b - a) * (chance?.NextDouble() ?? .5);
    }

    static double Plain(string text) => char.IsAsciiLetterUpper(text[0]) ? Theory.Hertz(Theory.Key(text))
        : double.TryParse(text, CultureInfo.InvariantCulture, out double v) ? v : throw new FormatException($"'{text}' is neither a number nor a note");

    /// <summary>Reads a YAML file whose leaves are plain words.</summary>
    public static Dictionary<object, object> File(string path) => new DeserializerBuilder().Build().Deserialize<Dictionary<object, object>>(System.IO.File.ReadAllText(path));

    /// <summary>The same text again, without its comments and its layout.</summary>
    public static string Write(object map) => new SerializerBuilder().Build().Serialize(map);

    public static Words From(object map) => new(((Dictionary<object, object>)map).Where(p => p.Value is string).ToDictionary(p => (string)p.Key, p => (string)p.Value));
}
