using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Vantor.Engine;

/// <summary>
/// The gradients, filters and shapes of a file `shapes.defs`, which all SVG pictures beside and below it may use by their ids as if
/// they were their own. So a whole set of icons has one style.
/// </summary>
sealed class SharedShapes
{
    public const string FileName = "shapes.defs";

    static readonly ConcurrentDictionary<string, (TextStamp Stamp, SharedShapes Shapes)> read = [];
    static readonly Regex reference = new("""(?:url\(|href=")#([\w-]+)""");

    readonly Dictionary<string, string> byId = [];

    SharedShapes(string file)
    {
        foreach (var shape in XElement.Parse($"<defs>{File.ReadAllText(file)}</defs>").Elements())
            byId[shape.Attribute("id")?.Value ?? throw new InvalidDataException($"{file} has a <{shape.Name}> without id")] = shape.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>Returns the text of an SVG file with the shared shapes that it uses inserted.</summary>
    public static string Complete(string file)
    {
        var svg = File.ReadAllText(file);
        for (var folder = Path.GetDirectoryName(Path.GetFullPath(file)); folder != null; folder = Path.GetDirectoryName(folder))
        {
            var shapes = new FileInfo(Path.Combine(folder, FileName));
            if (!shapes.Exists)
                continue;
            var stamp = TextStamp.Of(shapes);
            if (!read.TryGetValue(shapes.FullName, out var known) || known.Stamp != stamp)
                read[shapes.FullName] = known = (stamp, new SharedShapes(shapes.FullName));
            return known.Shapes.AddTo(svg);
        }
        return svg;
    }

    string AddTo(string svg)
    {
        var missing = new HashSet<string>();
        var shapes = new StringBuilder("<defs>");
        Find(svg);
        int root = svg.IndexOf("<svg", StringComparison.Ordinal), end = root < 0 ? -1 : svg.IndexOf('>', root);
        return missing.Count == 0 || end < 0 ? svg : svg.Insert(end + 1, shapes.Append("</defs>").ToString());

        // Shapes may use others.
        void Find(string text)
        {
            foreach (Match match in reference.Matches(text))
            {
                var id = match.Groups[1].Value;
                if (!byId.TryGetValue(id, out var shape) || svg.Contains($"id=\"{id}\"") || !missing.Add(id))
                    continue;
                shapes.Append(shape);
                Find(shape);
            }
        }
    }
}
