/*
 * Resolves the colour words of a model's text into surfaces of its mesh and inks of its prints. A
 * palette's own names win over the shared ones in kits, and With returns a new palette instead of
 * changing this one, so parts can add names without affecting others. AddSurface expands materials
 * and random choices into plain words, sorts those into colours, pattern, scale and print, and
 * appends the result to the mesh. Choices draw from the mesh's random numbers, so the order of
 * calls affects the outcome.
 */
namespace Cloverfold.Pictures;

/// <summary>Colours by name: those of all models, and those that a model gives to the names that shared parts use.</summary>
sealed class Palette(Kits kits)
{
    readonly Dictionary<string, string> own = [];
    /// <summary>
    /// Prints are painted with this palette's colours, so the cache isn't handed on by With.
    /// </summary>
    readonly Dictionary<string, Print> prints = [];

    public Palette With(DataNode? names) => names == null ? this : With(names.Entries.Select(entry => (entry.Key!, entry.Value.Text)));

    public Palette With(IEnumerable<(string Name, string Color)> names)
    {
        var palette = new Palette(kits);
        foreach (var (name, color) in own)
            palette.own[name] = color;
        // Colours are looked up in this palette, not in the new one, so names in one list don't
        // see each other. Given `wall: roof` and `roof: red`, wall gets the former roof.
        foreach (var (name, color) in names)
            palette.own[name] = Find(color) ?? color;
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
            CastsShadow = part.Text("shadow") != "none",
            LightDistance = part.Has("leaves") ? 0.11f : 0.014f,
        };
        var words = WordsOf(part.Text(key) ?? "white", mesh.Random);
        surface.Color = surface.SecondColor = ColorOf(words[0], part);
        // The order of tests matters. A scale must be shorter than six characters, or a colour
        // such as 805030 would pass as a number. In `C98F52 bricks D8C8B0 1.5`, the words after
        // the first give the pattern, the second colour and the scale.
        foreach (var word in words.AsSpan(1))
            if (Pattern.Names.Contains(word))
                surface.Pattern = word;
            else if (word == "polished")
                surface.IsMetal = true;
            else if (word[0] == '+')
                surface.Print = PrintOf(word[1..], part);
            else if (word.Length < 6 && Find(word) == null && float.TryParse(word, CultureInfo.InvariantCulture, out float scale))
                surface.PatternScale = scale;
            else
                surface.SecondColor = ColorOf(word, part);
        // Slabs grow with the root of the rock's first number: 4 gives 1 × 0.6 × 1.
        if (part.Has("rock"))
            surface.Slabs = part.Vector("slabs", new Vector3(0.5f, 0.3f, 0.5f) * MathF.Sqrt(part.Vector("rock").X));
        if (part.Text("grass") is { } grass)
            surface.Coat = new Coat(ColorOf(grass, part), null);
        if (part.Has("snow"))
            surface.Coat = new Coat(ColorOf("F4F8FF", part), part.Number("snow", 0));
        // Only the two colours fade; a coat of grass or snow stays fresh.
        if (mesh.Age > 0)
            (surface.Color, surface.SecondColor) = (Faded(surface.Color, mesh.Age), Faded(surface.SecondColor, mesh.Age));
        mesh.Surfaces.Add(surface);
        return mesh.Surfaces.Count - 1;
    }

    /// <summary>A colour of a print, as the screen shows it.</summary>
    public SKColor InkOf(string name, PartText shape, Random random)
    {
        var text = WordsOf(name, random)[0];
        return SKColor.TryParse(Find(text) ?? text, out var color) ? color : throw shape.Problem($"there is no colour '{name}'");
    }

    /// <summary>Chooses one of `red|blue` by chance, and replaces the name of a whole material, such as `C98F52 grain`, with its words.</summary>
    string[] WordsOf(string text, Random random)
    {
        var words = new List<string>();
        foreach (var written in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var choices = written.Split('|');
            var word = choices.Length > 1 ? choices[random.Next(choices.Length)] : written;
            // After the first word, a pattern's name stays a pattern even if a material shares it.
            // As the first word it is looked up as a colour or material.
            bool isPattern = words.Count > 0 && Pattern.Names.Contains(word);
            if (!isPattern && Find(word) is { } meant && meant.AsSpan().ContainsAny(' ', '|'))
                words.AddRange(WordsOf(meant, random));
            else
                words.Add(word);
        }
        return [.. words];
    }

    Print PrintOf(string name, PartText part)
    {
        if (!prints.TryGetValue(name, out var print))
            prints[name] = print = new PrintPainter(kits).Paint(new PartText(kits.Print(name, part)), this);
        return print;
    }

    /// <summary>A shared colour may be another one's name.</summary>
    string? Find(string name) => own.TryGetValue(name, out var color) ? color : kits.FindColor(name) is { } shared ? Find(shared.Text) ?? shared.Text : null;

    /// <summary>The sun bleaches colours to those of dry wood; grey would look dirty.</summary>
    public static Vector3 Faded(Vector3 color, float age)
    {
        float brightness = Vector3.Dot(color, new Vector3(0.3f, 0.59f, 0.11f));
        // Even at age 1, 38% of the old colour remains. White then becomes about (1.00, 0.89,
        // 0.77), and black turns slightly lighter.
        return Vector3.Lerp(color, new Vector3(1.15f, 0.95f, 0.72f) * (0.12f + brightness * 0.75f), age * 0.62f);
    }

    Vector3 ColorOf(string name, PartText part)
    {
        var text = Find(name) ?? name;
        if (text.Length != 6 || !int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int color))
            throw part.Problem($"there is no colour '{name}'");
        // Light is reckoned in linear values, so 808080 gives about 0.22 for each channel, not
        // 0.5. Linear masks the low byte after each shift.
        return new Vector3(Linear(color >> 16), Linear(color >> 8), Linear(color));

        static float Linear(int part) => MathF.Pow((part & 255) / 255f, 2.2f);
    }
}
