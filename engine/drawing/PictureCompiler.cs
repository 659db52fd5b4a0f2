using System.Collections.Concurrent;
using System.IO;
using System.Threading.Tasks;

namespace Vantor.Engine;

/// <summary>Packs the pictures of a content folder into atlases. Only those are made anew whose files have changed.</summary>
public static class PictureCompiler
{
    /// <summary>Compiles all pictures. Damaged ones are told and left out.</summary>
    public static void Compile(string folder)
    {
        var folders = new PictureFolders(new ContentFiles(folder, null));
        var wanted = new HashSet<string>();
        foreach (var group in folders.Groups)
        {
            var file = folders.FileOf(group);
            wanted.Add(Path.GetFullPath(file));
            var sources = new Dictionary<string, TextStamp>();
            foreach (var path in group.Pictures) sources[path] = folders.Files.StampOf(path);
            if (group.Settings != null) sources[group.Settings] = folders.Files.StampOf(group.Settings);
            foreach (var shapes in folders.Shapes) sources[shapes] = folders.Files.StampOf(shapes);
            if (AtlasFile.Open(file) is not { } old || !old.IsMadeFrom(sources)) Pack(group, folders.Files.Folder, sources, file);
        }
        if (Directory.Exists(Path.Combine(folder, "..", "out", "pictures")))
            foreach (var file in Directory.GetFiles(Path.Combine(folder, "..", "out", "pictures")))
                if (!wanted.Contains(Path.GetFullPath(file)))
                    File.Delete(file);
    }

    /// <summary>A picture without its clear margins: its whole size, where the part begins, and the part.</summary>
    readonly record struct Cut(string Path, Int2 Size, Int2 Offset, Picture Part, Vector2[] Outline)
    {
        public int Height => Part.Height;
        public int Width => Part.Width;
    }

    static void Pack(PictureFolders.Group group, string folder, Dictionary<string, TextStamp> sources, string file)
    {
        var settings = group.Read(folder);
        CheckNames(group, settings);
        // Drawing an SVG takes long: what has not changed comes from the old atlas, if what all share has not changed either.
        var old = AtlasFile.Open(file);
        foreach (var (path, stamp) in sources)
            if (old != null && !Picture.IsPicture(path) && !old.IsCurrent(path, stamp))
                old = null;
        var read = new ConcurrentBag<Cut>();
        Parallel.ForEach(group.Pictures, path =>
        {
            try
            {
                if (old?.Find(path) is { } known && old.IsCurrent(path, sources[path]))
                    read.Add(new Cut(path, known.Info.Size, known.Offset, old.ReadPart(known), known.Outline));
                else
                {
                    var picture = Picture.Read(Path.Combine(folder, path), settings.ScaleOf(NameOf(path)));
                    var part = picture.FindVisible();
                    read.Add(new Cut(path, new Int2(picture.Width, picture.Height), part.Position, picture.Cut(part), picture.FindOutline(part)));
                }
            }
            catch (Exception e)
            {
                DataProblems.Report(new DataProblem(path, 0, 0, $"cannot be read: {e.Message}"));
            }
        });
        var sprites = new List<Cut>(read);
        sprites.Sort((a, b) => (-a.Height, a.Path).CompareTo((-b.Height, b.Path)));

        long left = 0;
        int widest = 0, limit = settings.PageSize;
        foreach (var sprite in sprites) (left, widest) = (left + (sprite.Width + 6) * (sprite.Height + 6), Math.Max(widest, sprite.Width));
        var pages = new List<(AtlasPage Page, List<(Picture Part, Int2 At)> Content)>();
        var entries = new List<AtlasFile.Entry>();
        foreach (var (path, size, offset, part, outline) in sprites)
        {
            Int2? at = pages.Count == 0 ? null : pages[^1].Page.Add(part.Width, part.Height);
            if (at == null)
            {
                // A picture larger than a page gets one of its own size.
                bool isHuge = part.Width > limit - 8 || part.Height > limit - 8;
                var page = isHuge ? new AtlasPage((part.Width + 19) / 8 * 8, part.Height + 16)
                    : new AtlasPage(AtlasPage.GoodWidth(left, Math.Min(widest, limit - 8), limit), limit);
                pages.Add((page, []));
                at = page.Add(part.Width, part.Height);
            }
            left -= (part.Width + 6) * (part.Height + 6);
            pages[^1].Content.Add((part, at!.Value));
            entries.Add(new AtlasFile.Entry(path, settings.Describe(NameOf(path), size), pages.Count - 1,
                new RectInt(at.Value, new Int2(part.Width, part.Height)), offset, outline));
        }
        AtlasFile.Write(file, sources, entries, pages.ConvertAll(page => Paint(page.Page, page.Content)));
    }

    static (int Width, int Height, byte[] Pixels) Paint(AtlasPage page, List<(Picture Part, Int2 At)> content)
    {
        var pixels = new byte[PictureMath.SizeWithLevels(page.Width, page.Height, AtlasPage.Levels)];
        foreach (var (part, at) in content)
            for (int y = 0, row = part.Width * 4; y < part.Height; y++)
                part.Pixels.AsSpan(y * row, row).CopyTo(pixels.AsSpan(((at.Y + y) * page.Width + at.X) * 4));
        PictureMath.FillLevels(pixels, page.Width, page.Height, AtlasPage.Levels);
        return (page.Width, page.Height, pixels);
    }

    static void CheckNames(PictureFolders.Group group, AtlasSettings settings)
    {
        var names = new Dictionary<string, string>();
        foreach (var path in group.Pictures)
            if (!names.TryAdd(NameOf(path), path))
                DataProblems.Report(new DataProblem(path, 0, 0, $"has the name of {names[NameOf(path)]}, which is in the same atlas: rename one"));
        foreach (var name in settings.Sprites.Keys)
            if (!names.ContainsKey(name))
                DataProblems.Report(new DataProblem(group.Settings!, 0, 0, $"there is no picture '{name}'{NearestNames.Hint(name, names.Keys)}"));
    }

    static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);
}
