namespace Cloverfold.Pictures;

/// <summary>What models share: parts, colours, and the movements of figures. Notes which files a model takes something from.</summary>
sealed class Kits
{
    readonly Dictionary<string, (DataNode Parts, string File)> parts = [];
    readonly Dictionary<string, (DataNode Moves, string File)> moves = [];
    readonly HashSet<string> used = [];
    readonly List<string> colorFiles = [];

    public Kits(string content, params string[] folders)
    {
        foreach (var folder in folders)
            foreach (var path in Directory.GetFiles(Path.Combine(content, folder), "*.kit"))
            {
                var name = $"{folder}/{Path.GetFileName(path)}";
                var text = Texts.Read(content, name);
                if (text.Find("colors") is { } colors)
                {
                    Palette = Palette.With(colors);
                    colorFiles.Add(name);
                }
                foreach (var entry in text.Find("parts")?.Entries ?? [])
                    if (!parts.TryAdd(entry.Key!, (entry.Value, name)))
                        throw new InvalidDataException($"{entry.Value}: there is a part '{entry.Key}' already, in {parts[entry.Key!].File}");
                foreach (var entry in text.Find("moves")?.Entries ?? []) moves[entry.Key!] = (entry.Value, name);
            }
    }

    public Palette Palette { get; } = Palette.Empty;

    public DataNode Find(string name, PartText user) => Take(parts, name, "shared part", user);

    /// <summary>The movements of all who have a rig.</summary>
    public DataNode Moves(string rig, PartText user) => Take(moves, rig, "rig with movements", user);

    DataNode Take(Dictionary<string, (DataNode Node, string File)> from, string name, string kind, PartText user)
    {
        if (!from.TryGetValue(name, out var found)) throw user.Problem($"there is no {kind} '{name}'");
        lock (used) used.Add(found.File);
        return found.Node;
    }

    /// <summary>The files from which something was taken since the last call.</summary>
    public List<string> TakeUsed()
    {
        used.UnionWith(colorFiles);
        var files = new List<string>(used);
        files.Sort(StringComparer.Ordinal);
        used.Clear();
        return files;
    }
}
