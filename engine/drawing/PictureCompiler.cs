/*
 * Brings the atlas folder in line with the picture groups of a content folder. Compile stamps the
 * sources of each group and calls Pack only if the old atlas was not made from exactly these. Pack
 * copies unchanged pictures from the old atlas, renders the others in parallel, and returns them
 * for writing. The old atlas must stay open until Pack is done, because pixels are read from it,
 * and is closed before its path is written again.
 */
using System.Collections.Concurrent;

namespace Vantor.Engine;

/// <summary>Packs the pictures of a content folder into atlases. Only atlases whose files have changed are rebuilt.</summary>
public static class PictureCompiler
{
    /// <summary>Compiles all pictures. Damaged ones are reported and skipped.</summary>
    public static void Compile(string folder)
    {
        var folders = new PictureFolders(new ContentFiles(folder, Path.Combine(ContentPacker.CompiledFolder(folder), ContentPacker.TextsFile)));
        var wanted = new HashSet<string>();
        foreach (var group in folders.Groups)
        {
            var file = folders.FileOf(group);
            wanted.Add(Path.GetFullPath(file));
            var sources = new Dictionary<string, TextStamp>();
            foreach (var path in group.Pictures)
                sources[path] = folders.Files.StampOf(path);
            if (group.Settings != null)
                sources[group.Settings] = folders.Files.StampOf(group.Settings);
            // Shape files count as sources of each group, even of one that has no SVG pictures.
            foreach (var shapes in folders.Shapes)
                sources[shapes] = folders.Files.StampOf(shapes);
            var old = AtlasFile.Open(file);
            // A missing atlas gives null == true, which is false, so it is packed. Null sprites
            // mean that the atlas is current and stays as it is.
            var sprites = old?.IsMadeFrom(sources) == true ? null : Pack(group, folders.Files, sources, old);
            old?.Dispose();
            if (sprites != null)
                AtlasFile.Write(file, sources, sprites);
        }
        // The wanted paths include atlases that were left alone, so this deletes only files that
        // no group maps to any more.
        if (Directory.Exists(folders.AtlasFolder))
            foreach (var file in Directory.GetFiles(folders.AtlasFolder))
                if (!wanted.Contains(Path.GetFullPath(file)))
                    File.Delete(file);
    }

    /// <summary>
    /// Dropping the old atlas in here clears only the parameter; Compile still holds the file and
    /// disposes of it.
    /// </summary>
    static List<(AtlasFile.Entry Sprite, byte[] Pixels)> Pack(PictureFolders.Group group, ContentFiles files, Dictionary<string, TextStamp> sources, AtlasFile? old)
    {
        var settings = group.Read(files);
        CheckNames(group, settings);
        // Rendering an SVG is slow, so unchanged pictures are copied from the old atlas unless the shared shapes have changed.
        foreach (var (path, stamp) in sources)
            if (old != null && !Picture.IsPicture(path) && !old.IsCurrent(path, stamp))
                old = null;
        var sprites = new ConcurrentBag<(AtlasFile.Entry Sprite, byte[] Pixels)>();
        Parallel.ForEach(group.Pictures, path =>
        {
            try
            {
                if (old?.Find(path) is { } known && old.IsCurrent(path, sources[path]))
                    Add(path, known.Info.Size, known.Offset, old.ReadPart(known), known.Outline);
                else
                {
                    var picture = Picture.Read(Path.Combine(files.Folder, path), settings.ScaleOf(NameOf(path)));
                    // The transparent margins are not stored.
                    var part = picture.FindVisible();
                    // The ring widens the stored part and moves its offset back: with a ring of 2
                    // on both axes, a 64 × 32 part at (0, 0) is stored as 68 × 36 at (-2, -2). The
                    // outline is still measured from the part without its ring.
                    var ring = settings.IsRepeating(NameOf(path)) ? RingOf(part, picture) : default;
                    Add(path, new Int2(picture.Width, picture.Height), part.Position - ring, picture.Cut(part, ring), picture.FindOutline(part));
                }
            }
            catch (Exception e)
            {
                DataProblems.Report(new DataProblem(path, 0, 0, $"cannot be read: {e.Message}"));
            }
        });
        // The threads finish in any order; sorting by path makes the order of the sprites the same
        // in each build.
        var inOrder = new List<(AtlasFile.Entry Sprite, byte[] Pixels)>(sprites);
        inOrder.Sort((a, b) => string.CompareOrdinal(a.Sprite.Path, b.Sprite.Path));
        return inOrder;

        void Add(string path, Int2 size, Int2 offset, Picture part, Vector2[] outline) =>
            sprites.Add((new AtlasFile.Entry(path, settings.Describe(NameOf(path), size), new Int2(part.Width, part.Height), offset, outline, 0), WithLevels(part)));
    }

    /// <summary>A side that does not reach both ends of the picture meets nothing.</summary>
    static Int2 RingOf(RectInt part, Picture picture)
    {
        // The ring is no wider than the part, because Cut takes it from the part's opposite side.
        // A part 90 wide in a picture 100 wide gets 0.
        return new(Of(part.Width, picture.Width), Of(part.Height, picture.Height));

        static int Of(int part, int whole) => part == whole ? Math.Min(part, SpritePage.Grid / 2) : 0;
    }

    static byte[] WithLevels(Picture part)
    {
        var size = SpritePage.SizeOf(new Int2(part.Width, part.Height));
        var pixels = new byte[PictureMath.SizeWithLevels(size.X, size.Y, SpritePage.Levels)];
        // Rows are copied one by one because the page area may be wider than the part: at widths 5
        // and 8, row 1 goes from byte 20 to byte 32. What is left over stays transparent.
        for (int y = 0, row = part.Width * 4; y < part.Height; y++)
            part.Pixels.AsSpan(y * row, row).CopyTo(pixels.AsSpan(y * size.X * 4));
        PictureMath.FillLevels(pixels, size.X, size.Y, SpritePage.Levels);
        return pixels;
    }

    /// <summary>
    /// Only reports: pictures with a duplicate name are packed all the same. The first path keeps
    /// the name, and the later one is named in the report.
    /// </summary>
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

    /// <summary>
    /// Folder and extension are dropped, so a/barn.png and b/barn.svg clash within one group.
    /// </summary>
    static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);
}
