namespace Cloverfold.Pictures;

/// <summary>One person in one mood, as the texts describe them. Values that the person leaves out come from their face.</summary>
sealed class Person
{
    readonly DataNode text;
    readonly PortraitParts parts;
    readonly DataNode mood;
    readonly string moodName;
    readonly (string Key, string Value)[] moment;

    /// <param name="moment">What differs from the mood for a moment, such as the eyes when it blinks.</param>
    public Person(DataNode text, PortraitParts parts, string moodName, params (string Key, string Value)[] moment)
    {
        this.moment = moment;
        (this.text, this.parts, this.moodName) = (text, parts, moodName);
        mood = parts.Moods.Find(moodName)!;
        if (text.Find("moods")?.Find(moodName) is { } own)
            mood = mood.MergedWith(own);
    }

    public string Face => "face-" + Get("face");
    public string Body => "body-" + Get("body");

    public string Mood(string key) => Array.Find(moment, change => change.Key == key).Value ?? mood.Find(key)?.Text ?? throw new InvalidDataException($"{mood}: the mood lacks '{key}'");
    public float MoodNumber(string key) => float.Parse(Mood(key), CultureInfo.InvariantCulture);

    /// <summary>The far brow may differ from the near one.</summary>
    public string Brow(bool isFar) => isFar ? mood.Find("farbrow")?.Text ?? Mood("brows") : Mood("brows");

    public string? Find(string key) => text.Find(key)?.Text ?? parts.Attribute(Face, key);
    public string Get(string key) => Find(key) ?? throw new InvalidDataException($"{text}: '{key}' is missing");

    public float[] Numbers(string key, string? otherwise = null) =>
        Array.ConvertAll((text.Find(key)?.Text ?? otherwise ?? Get(key)).Split(' '), word => float.Parse(word, CultureInfo.InvariantCulture));

    /// <summary>A variant of a drawing for this person, such as plain eyes for men, if there is one.</summary>
    public string Kind(string drawing, string key) => parts.Has(drawing + text.Find(key)?.Text) ? drawing + text.Find(key)?.Text : drawing;

    /// <summary>The drawings on a layer: `fist 262 348 6 1.05` is moved, turned and scaled.</summary>
    public string Layer(string name)
    {
        var layers = text.Find("layers");
        var layer = layers?.Find($"{name}-{moodName}") ?? layers?.Find(name);
        return layer == null ? "" : string.Concat(layer.Entries.ConvertAll(entry => Place(entry.Value.Text)));
    }

    /// <summary>The colours of skin, hair, clothes: names of shared ones, or own.</summary>
    public Dictionary<string, string> Colors()
    {
        var colors = new Dictionary<string, string> { ["lash"] = "4A281C", ["lip"] = "B84A3C" };
        foreach (var entry in text.Find("colors")!.Entries)
            colors[entry.Key!] = entry.Value.Text;
        if (!colors.ContainsKey("brow") && colors.TryGetValue("hair", out var hair))
            colors["brow"] = parts.Color(hair)![2][1..];
        return colors;
    }

    string Place(string drawing)
    {
        var words = drawing.Split(' ');
        var content = parts.Get(words[0]);
        if (words.Length == 1)
            return content;
        var scale = Word(4, "1");
        return $"<g transform=\"translate({Word(1, "0")} {Word(2, "0")}) rotate({Word(3, "0")}) scale({scale} {Word(5, scale)})\">{content}</g>";

        string Word(int index, string otherwise) => words.Length > index ? words[index] : otherwise;
    }
}
