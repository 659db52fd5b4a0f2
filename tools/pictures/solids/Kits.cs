namespace Cloverfold.Pictures;

/// <summary>
/// The colours, parts and movements that models share. It records which of them a model uses, so that the model is redrawn when they change.
/// </summary>
sealed class Kits
{
    readonly Dictionary<(string Kind, string Name), (DataNode Node, string File)> entries = [];
    readonly string content;
    readonly Dictionary<DataNode, (SKBitmap Picture, string[] Origins)> views = [];
    readonly SortedDictionary<string, SortedSet<string>> taken = new(StringComparer.Ordinal);

    public Kits(string content, params string[] folders)
    {
        this.content = content;
        foreach (var folder in folders)
            foreach (var path in Directory.GetFiles(Path.Combine(content, folder), "*.kit"))
            {
                var file = $"{folder}/{Path.GetFileName(path)}";
                foreach (var kind in Texts.Read(content, file).Entries)
                    foreach (var entry in kind.Value.Entries)
                        if (!entries.TryAdd((kind.Key!, entry.Key!), (entry.Value, file)))
                            throw new InvalidDataException($"{entry.Value}: '{entry.Key}' stands in {entries[(kind.Key!, entry.Key!)].File}, too");
            }
    }

    public DataNode? FindColor(string name) => Find("colors", name);
    public DataNode Part(string name, PartText user) => Find("parts", name) ?? throw user.Problem($"there is no shared part '{name}'");

    public bool HasPart(string name) => entries.ContainsKey(("parts", name));

    /// <summary>Returns the tones of a colour of the portraits.</summary>
    public DataNode? FindRamp(string name) => Find("ramps", name);

    /// <summary>Returns the text of a person's portrait.</summary>
    public DataNode Person(string name, PartText user)
    {
        var file = $"portraits/{name}.person";
        if (!File.Exists(Path.Combine(content, file)))
            throw user.Problem($"there is no {file}");
        lock (taken)
            taken[file] = [];
        return Texts.Read(content, file);
    }

    public DataNode Print(string name, PartText user) => Find("prints", name) ?? throw user.Problem($"there is no print '{name}'");

    /// <summary>Returns the view that a vista shows. It is painted once for all prints.</summary>
    public SKBitmap View(DataNode vista)
    {
        lock (views)
        {
            if (!views.TryGetValue(vista, out var view))
            {
                view.Origins = VistaWorkshop.Paint(content, vista, (_, drawn, _) => view.Picture = drawn.Picture);
                views[vista] = view;
            }
            lock (taken)
                foreach (var origin in view.Origins)
                    if (!origin.Contains('#'))
                        taken[origin] = [];
            return view.Picture;
        }
    }

    /// <summary>Returns the movements of a rig.</summary>
    public DataNode Moves(string rig, PartText user) => Find("moves", rig) ?? throw user.Problem($"the rig '{rig}' has no movements");

    /// <summary>Returns the files and entries that were used since the last call.</summary>
    public string[] TakeNotes()
    {
        var notes = new List<string>();
        foreach (var (file, names) in taken)
            notes.Add(names.Count == 0 ? file : $"{file}#{string.Join(',', names)}");
        taken.Clear();
        return [.. notes];
    }

    DataNode? Find(string kind, string name)
    {
        if (!entries.TryGetValue((kind, name), out var found))
            return null;
        lock (taken)
        {
            if (!taken.TryGetValue(found.File, out var names))
                taken[found.File] = names = new SortedSet<string>(StringComparer.Ordinal);
            names.Add(name);
        }
        return found.Node;
    }
}
