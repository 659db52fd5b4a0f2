namespace Vantor.Engine;

/// <summary>
/// Makes the content folder that players get. It holds the compiled texts and pictures in place of their sources, and an index of all files
/// as they were when they were compiled, so that nothing depends on the times of the copied files.
/// </summary>
public static class ContentPacker
{
    internal const string TextsFile = "content.bin", PicturesFolder = "pictures";

    const string Packed = "compiled", IndexFile = "index.txt";

    /// <summary>In pixels.</summary>
    const int HugeSprite = 200_000;

    /// <summary>Packs a folder whose pictures have been compiled.</summary>
    /// <param name="isLeftOut">Tells by their paths which files players do not get.</param>
    public static void Pack(string folder, string target, Predicate<string> isLeftOut)
    {
        var files = new ContentFiles(folder, null, path => isLeftOut(path) || !IsRead(path));
        var compiled = Path.Combine(target, Packed);
        TextCompiler.Compile(files, Path.Combine(compiled, TextsFile));
        var pictures = new PictureFolders(files);
        foreach (var group in pictures.Groups)
        {
            // Rooms, picture stories and portraits are most of all pixels, and few of them are needed at once.
            var isLate = group.Read(files).IsLate;
            using var atlas = AtlasFile.Open(pictures.FileOf(group))!;
            atlas.WriteSmaller(Path.Combine(compiled, PicturesFolder, Path.GetFileName(pictures.FileOf(group))),
                sprite => isLate || sprite.Size.X * sprite.Size.Y >= HugeSprite);
        }
        foreach (var path in files.All)
            if (!ContentFiles.IsYaml(path) && !Picture.IsPicture(path))
                Copy(Path.Combine(folder, path), Path.Combine(target, path));
        File.WriteAllLines(Path.Combine(compiled, IndexFile),
            files.All.ConvertAll(path => FormattableString.Invariant($"{files.StampOf(path).Length} {files.StampOf(path).Time} {path}")));
    }

    /// <summary>Where the compiled texts and pictures lie: inside a packed content folder, and otherwise beside it.</summary>
    internal static string CompiledFolder(string folder) => IsPacked(folder) ? Path.Combine(folder, Packed) : Path.Combine(folder, "..", "out");

    /// <summary>The files of a packed content folder. Null for a folder of sources.</summary>
    internal static List<(string Path, TextStamp Stamp)>? ReadIndex(string folder)
    {
        if (!IsPacked(folder))
            return null;
        var files = new List<(string, TextStamp)>();
        foreach (var line in File.ReadLines(Path.Combine(folder, Packed, IndexFile)))
            if (line.Split(' ', 3) is [var length, var time, var path])
                files.Add((path, new TextStamp(long.Parse(length, CultureInfo.InvariantCulture), long.Parse(time, CultureInfo.InvariantCulture))));
        return files;
    }

    static bool IsPacked(string folder) => File.Exists(Path.Combine(folder, Packed, IndexFile));

    /// <summary>The other files are documents, or texts from which the tools make pictures.</summary>
    static bool IsRead(string path) => ContentFiles.IsYaml(path) || Picture.IsPicture(path) || AssetStore.HasLoader(Path.GetExtension(path));

    static void Copy(string file, string target)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.Copy(file, target, overwrite: true);
    }
}
