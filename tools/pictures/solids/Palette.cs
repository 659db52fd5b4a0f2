using System.Globalization;

namespace Cloverfold.Pictures;

/// <summary>Colours by name: those of all models, and those that a model gives to the names that shared parts use.</summary>
sealed class Palette(Kits kits)
{
    readonly Dictionary<string, string> own = [];

    public Palette With(DataNode? names)
    {
        if (names == null) return this;
        var palette = new Palette(kits);
        foreach (var (name, color) in own) palette.own[name] = color;
        foreach (var entry in names.Entries) palette.own[entry.Key!] = Find(entry.Value.Text) ?? entry.Value.Text;
        return palette;
    }

    /// <summary>A surface written as `colour [pattern] [second colour] [scale of the pattern]`.</summary>
    public int AddSurface(Mesh mesh, PartText part, string key)
    {
        var surface = new Surface
        {
            Line = part.Number("line", 1),
            Gloss = part.Number("gloss", 0),
            Glow = part.Number("glow", mesh.IsFine ? 0.15f : 0),
            LightDistance = part.Has("leaves") ? 0.11f : 0.014f,
        };
        var words = (part.Text(key) ?? "white").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        surface.Color = surface.SecondColor = ColorOf(words[0], part);
        foreach (var word in words.AsSpan(1))
            if (Pattern.Names.Contains(word)) surface.Pattern = word;
            else if (word.Length < 6 && Find(word) == null && float.TryParse(word, CultureInfo.InvariantCulture, out float scale)) surface.PatternScale = scale;
            else surface.SecondColor = ColorOf(word, part);
        if (part.Has("rock")) surface.Slabs = part.Vector("slabs", new Vector3(0.5f, 0.3f, 0.5f) * MathF.Sqrt(part.Vector("rock").X));
        if (part.Text("grass") is { } grass) surface.Coat = new Coat(ColorOf(grass, part), null);
        if (part.Has("snow")) surface.Coat = new Coat(ColorOf("F4F8FF", part), part.Number("snow", 0));
        if (mesh.Age > 0) (surface.Color, surface.SecondColor) = (Faded(surface.Color, mesh.Age), Faded(surface.SecondColor, mesh.Age));
        mesh.Surfaces.Add(surface);
        return mesh.Surfaces.Count - 1;
    }

    /// <summary>A shared colour may be another one's name.</summary>
    string? Find(string name) => own.TryGetValue(name, out var color) ? color : kits.FindColor(name) is { } shared ? Find(shared.Text) ?? shared.Text : null;

    /// <summary>The sun bleaches colours to those of dry wood; grey would look dirty.</summary>
    static Vector3 Faded(Vector3 color, float age)
    {
        float brightness = Vector3.Dot(color, new Vector3(0.3f, 0.59f, 0.11f));
        return Vector3.Lerp(color, new Vector3(1.15f, 0.95f, 0.72f) * (0.12f + brightness * 0.75f), age * 0.62f);
    }

    Vector3 ColorOf(string name, PartText part)
    {
        var text = Find(name) ?? name;
        if (text.Length != 6 || !int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int color))
            throw part.Problem($"there is no colour '{name}'");
        return new Vector3(Linear(color >> 16), Linear(color >> 8), Linear(color));

        static float Linear(int part) => MathF.Pow((part & 255) / 255f, 2.2f);
    }
}
