namespace Cloverfold.Pictures;

/// <summary>
/// What a person of the portraits looks like as a figure. The text of the portrait describes both: figures have parts with the names of the
/// drawings for hair, hats and clothes.
/// </summary>
sealed class Look
{
    static readonly string[] onHead = ["back", "head", "mid", "top"];

    readonly DataNode person;
    readonly Kits kits;

    public Look(string name, Kits kits, PartText user)
    {
        (this.kits, person) = (kits, kits.Person(name, user));
        var colors = person.Find("colors")!;
        foreach (var entry in colors.Entries)
            Colors.Add((entry.Key!, ToneOf(entry.Value.Text, 1)));
        var skin = colors.Find("skin")!.Text;
        Colors.Add(("nose", Mix(ToneOf(skin, 1), ToneOf(skin, 2))));
        Colors.Add(("cheek", Mix(ToneOf(skin, 1), "FF6A50")));

        foreach (var layer in person.Find("layers")?.Entries ?? [])
            foreach (var drawing in layer.Value.Entries)
                PutOn(onHead.Contains(layer.Key!) ? "head" : "body", drawing.Value.Text.Split(' ')[0]);
        PutOn("head", "face-" + person.Find("face")?.Text);
        PutOn("body", "body-" + person.Find("body")?.Text);
    }

    public List<(string Name, string Color)> Colors { get; } = [];

    /// <summary>Shared parts for each slot.</summary>
    public Dictionary<string, string> Wear { get; } = [];

    /// <summary>How broad the person is.</summary>
    public float Build => new PartText(person).Number("build", 1);

    /// <summary>What the portrait does not show, such as shoes, as the text of a figure.</summary>
    public DataNode? Figure => person.Find("figure");

    void PutOn(string slot, string drawing)
    {
        if (kits.HasPart(drawing))
            Wear[slot] = $"{Wear.GetValueOrDefault(slot)} {drawing}";
    }

    string ToneOf(string color, int tone) => kits.FindRamp(color) is { } ramp ? new Ramp(ramp.Text)[tone][1..] : color;

    static string Mix(string one, string other)
    {
        var (a, b) = (SKColor.Parse(one), SKColor.Parse(other));
        return $"{(a.Red + b.Red) / 2:X2}{(a.Green + b.Green) / 2:X2}{(a.Blue + b.Blue) / 2:X2}";
    }
}
