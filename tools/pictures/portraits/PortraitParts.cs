/*
 * Loads what portraits are assembled from: a kit with moods and colour ramps, and SVG fragments
 * from the same folder. The constructor reads it all, and the lookups afterwards only search the
 * two dictionaries. Gradients made from ramps and drawings from the fragments share one set of
 * ids, so Add stops the loading at a duplicate. Files gathers the paths that were read, which
 * PortraitWorkshop returns from Draw.
 */
using System.Xml.Linq;

namespace Cloverfold.Pictures;

/// <summary>What all portraits share: drawings by id, colours and moods.</summary>
sealed class PortraitParts
{
    readonly Dictionary<string, (XElement Drawing, string Text)> drawings = [];
    readonly Dictionary<string, Ramp> colors = [];

    public PortraitParts(string folder, string content)
    {
        var kit = Texts.Read(content, folder + "/people.kit");
        Moods = kit.Find("moods")!;
        foreach (var entry in kit.Find("ramps")!.Entries)
        {
            var ramp = colors[entry.Key!] = new Ramp(entry.Value.Text);
            var (longForm, roundForm) = ramp.Gradients(entry.Key!);
            Add(XElement.Parse(longForm), folder);
            Add(XElement.Parse(roundForm), folder);
        }
        Files.Add(folder + "/people.kit");
        // Ordinal order keeps the list of files, and which of two duplicates is reported,
        // independent of the file system and culture.
        foreach (var path in Directory.GetFiles(Path.Combine(content, folder), "*.parts").Order(StringComparer.Ordinal))
        {
            Files.Add($"{folder}/{Path.GetFileName(path)}");
            // A fragment file needs no single root, so one is wrapped around it. Nested elements
            // with ids are stored on their own as well as inside their parent's text.
            foreach (var drawing in XElement.Parse($"<parts>{File.ReadAllText(path)}</parts>").Descendants())
                if (drawing.Attribute("id") != null)
                    Add(drawing, path);
        }
    }

    public List<string> Files { get; } = [];
    public DataNode Moods { get; }

    public bool Has(string id) => drawings.ContainsKey(id);
    public string? Find(string id) => drawings.TryGetValue(id, out var found) ? found.Text : null;
    public string Get(string id) => Find(id) ?? throw new InvalidDataException($"there is no drawing '{id}' for portraits");

    /// <summary>Returns an attribute of a drawing.</summary>
    public string? Attribute(string id, string name) => drawings.TryGetValue(id, out var found) ? found.Drawing.Attribute(name)?.Value : null;

    public Ramp? Color(string name) => colors.GetValueOrDefault(name);

    void Add(XElement drawing, string where)
    {
        var id = drawing.Attribute("id")!.Value;
        if (!drawings.TryAdd(id, (drawing, drawing.ToString(SaveOptions.DisableFormatting))))
            throw new InvalidDataException($"{where}: there is a drawing '{id}' already");
    }
}
