namespace Cloverfold.Pictures;

/// <summary>The generated pictures of a folder. The `.atlas` file describes their sprites, and the `.drawn` file records their sources.</summary>
sealed class AtlasText
{
    const string Beginning = "Sprites:";

    readonly string content, folder, atlasFile, originFile;
    readonly List<string> head = [];
    readonly SortedDictionary<string, string> sprites = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, PictureOrigin> origins = new(StringComparer.Ordinal);
    readonly List<string> added = [];
    // A merge can leave an old and a new line for one text. Drawing it again settles both files.
    readonly HashSet<string> mergedTwice = [];

    public AtlasText(string content, string path)
    {
        (this.content, folder) = (content, Path.Combine(content, path));
        atlasFile = Path.Combine(folder, Path.GetFileName(folder) + ".atlas");
        originFile = Path.ChangeExtension(atlasFile, PictureOrigin.Ending);
        // Hand-written lines above the sprites are kept.
        bool isHead = true;
        foreach (var line in Lines(atlasFile))
            if (isHead && line != Beginning)
                head.Add(line);
            else if (isHead)
                isHead = false;
            else
                sprites[line[..line.IndexOf(':')].Trim()] = line;
        foreach (var line in Lines(originFile))
        {
            var origin = PictureOrigin.Parse(line);
            if (!origins.TryAdd(origin.Text, origin))
                mergedTwice.Add(origin.Text);
        }
    }

    /// <summary>The texts of all drawn pictures.</summary>
    public IReadOnlyCollection<string> Texts => origins.Keys;

    /// <summary>Whether all pictures of a source text exist and are up to date.</summary>
    public bool IsCurrent(string text) =>
        !mergedTwice.Contains(text) && origins.TryGetValue(text, out var origin) && Array.TrueForAll(origin.Pictures, name => File.Exists(PathOf(name))) && origin.IsCurrent(content);

    /// <summary>Saves a picture with the given pixels per world unit. Frames lie side by side, and the pivot is that of the first.</summary>
    /// <param name="scale">The share of its resolution that the game keeps.</param>
    public void Add(string name, Drawn drawn, float pixelsPerUnit, int frames = 1, float scale = 1)
    {
        var picture = drawn.Picture;
        using (var pixels = picture.PeekPixels())
        using (var data = pixels!.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 90)))
        using (var target = File.Create(PathOf(name)))
            data!.SaveTo(target);
        var line = string.Create(CultureInfo.InvariantCulture,
            $"  {name}: {{ Pivot: {(float)drawn.Pivot.X * frames / picture.Width:0.#####} {1 - (float)drawn.Pivot.Y / picture.Height:0.#####}, PixelsPerUnit: {pixelsPerUnit:0.####}{(frames > 1 ? $", Frames: {frames}" : "")}{(scale < 1 ? $", Scale: {scale:0.##}" : "")} }}");
        // The pictures of a room are drawn on several threads.
        lock (added)
        {
            added.Add(name);
            sprites[name] = line;
        }
    }

    /// <summary>Gives pictures that several threads have added the same order each time.</summary>
    public void SortAdded() => added.Sort(StringComparer.Ordinal);

    /// <summary>Deletes the pictures of a source text that will be redrawn or was removed.</summary>
    public void Remove(string text)
    {
        if (!origins.Remove(text, out var origin))
            return;
        foreach (var name in origin.Pictures)
        {
            File.Delete(PathOf(name));
            sprites.Remove(name);
        }
    }

    /// <summary>Notes what the pictures added since the last call were made from.</summary>
    public void Finish(string text, string[] shared)
    {
        origins[text] = PictureOrigin.Of(text, shared, [.. added], content);
        added.Clear();
        Save();
    }

    public void Save()
    {
        File.WriteAllLines(atlasFile, [.. head, Beginning, .. sprites.Values]);
        File.WriteAllLines(originFile, origins.Values.Select(origin => origin.ToString()));
    }

    static string[] Lines(string file) => File.Exists(file) ? File.ReadAllLines(file) : [];

    string PathOf(string name) => Path.Combine(folder, name + ".webp");
}
