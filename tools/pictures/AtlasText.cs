using System.Globalization;

namespace Cloverfold.Pictures;

/// <summary>The .atlas text of a folder, in which the sprites of drawn pictures are described. What people wrote above them stays.</summary>
sealed class AtlasText
{
    const string Beginning = "Sprites:", Origin = "DrawnFrom: ";

    readonly string folder, file;
    readonly List<string> head = [];
    readonly SortedDictionary<string, string> sprites = new(StringComparer.Ordinal);

    public AtlasText(string folder)
    {
        this.folder = folder;
        file = Path.Combine(folder, Path.GetFileName(folder) + ".atlas");
        bool isHead = true;
        foreach (var line in File.Exists(file) ? File.ReadAllLines(file) : [])
            if (isHead && line != Beginning) head.Add(line);
            else if (isHead) isHead = false;
            else sprites[line[..line.IndexOf(':')].Trim()] = line;
    }

    /// <summary>Saves a picture, of which so many pixels make a unit of the world. Of the texts in its origin, the first is its own. Frames stand side by side; the pivot is that of the first.</summary>
    public void Add(string name, Drawn drawn, float pixelsPerUnit, string origin, int frames = 1)
    {
        var picture = drawn.Picture;
        using (var pixels = picture.PeekPixels())
        using (var data = pixels!.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 90)))
        using (var target = File.Create(PathOf(name)))
            data!.SaveTo(target);
        sprites[name] = string.Create(CultureInfo.InvariantCulture,
            $"  {name}: {{ Pivot: {(float)drawn.Pivot.X * frames / picture.Width:0.#####} {1 - (float)drawn.Pivot.Y / picture.Height:0.#####}, PixelsPerUnit: {pixelsPerUnit:0.####}, {(frames > 1 ? $"Frames: {frames}, " : "")}{Origin}{origin} }}");
    }

    /// <summary>Whether all pictures of a text are there and show what it says.</summary>
    public bool IsCurrent(string text, string content)
    {
        var own = SpritesOf(text);
        return own.Count > 0 && own.TrueForAll(name => File.Exists(PathOf(name))) && PictureOrigin.IsCurrent(OriginOf(own[0]), content);
    }

    /// <summary>Forgets and deletes the pictures of a text: it is drawn anew, or gone.</summary>
    public void Remove(string text)
    {
        foreach (var name in SpritesOf(text))
        {
            File.Delete(PathOf(name));
            sprites.Remove(name);
        }
    }

    /// <summary>The texts of all drawn pictures.</summary>
    public HashSet<string> Texts()
    {
        var texts = new HashSet<string>();
        foreach (var name in sprites.Keys)
            if (OriginOf(name) is { Length: > 0 } origin) texts.Add(origin.Split(' ')[1]);
        return texts;
    }

    public void Save() => File.WriteAllLines(file, [.. head, Beginning, .. sprites.Values]);

    List<string> SpritesOf(string text)
    {
        var names = new List<string>();
        foreach (var name in sprites.Keys)
            if (OriginOf(name).Split(' ') is [_, var first, ..] && first == text) names.Add(name);
        return names;
    }

    string OriginOf(string sprite)
    {
        var line = sprites[sprite];
        int at = line.IndexOf(Origin, StringComparison.Ordinal);
        return at < 0 ? "" : line[(at + Origin.Length)..^2];
    }

    string PathOf(string name) => Path.Combine(folder, name + ".webp");
}
