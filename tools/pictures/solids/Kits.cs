namespace Cloverfold.Pictures;

/// <summary>The shared parts and colours of all models. Notes which files a model takes something from.</summary>
sealed class Kits
{
    readonly Dictionary<string, (DataNode Parts, string File)> parts = [];
    readonly HashSet<string> used = [];

    public Kits(string folder, string content)
    {
        foreach (var path in Directory.GetFiles(Path.Combine(content, folder), "*.kit"))
        {
            var name = $"{folder}/{Path.GetFileName(path)}";
            var text = Texts.Read(content, name);
            if (text.Find("colors") is { } colors) (Palette, ColorFile) = (Palette.With(colors), name);
            foreach (var entry in text.Find("parts")?.Entries ?? [])
                if (!parts.TryAdd(entry.Key!, (entry.Value, name)))
                    throw new InvalidDataException($"{entry.Value}: there is a part '{entry.Key}' already, in {parts[entry.Key!].File}");
        }
    }

    public Palette Palette { get; } = Palette.Empty;
    public string ColorFile { get; } = "";

    public DataNode Find(string name, PartText user)
    {
        if (!parts.TryGetValue(name, out var found)) throw user.Problem($"there is no shared part '{name}'");
        lock (used) used.Add(found.File);
        return found.Parts;
    }

    /// <summary>The files from which something was taken since the last call.</summary>
    public List<string> TakeUsed()
    {
        var files = new List<string>(used) { ColorFile };
        files.Sort(StringComparer.Ordinal);
        used.Clear();
        return files;
    }
}
