namespace Vantor.Engine;

/// <summary>Knows which atlas each picture of the content folder belongs to.</summary>
sealed class PictureFolders
{
    static PictureFolders? current;

    readonly Dictionary<string, string> settingsByFolder = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, Group> groups = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<Group, AtlasFile?> opened = new(ReferenceEqualityComparer.Instance);

    public PictureFolders(ContentFiles files)
    {
        Files = files;
        foreach (var path in files.All)
            if (path.EndsWith(AtlasSettings.Ending, StringComparison.OrdinalIgnoreCase))
                settingsByFolder[FolderOf(path)] = path;
        foreach (var path in files.All)
            if (Picture.IsPicture(path))
                GroupOf(path).Pictures.Add(path);
        Shapes = files.All.FindAll(path => path.EndsWith(SharedShapes.FileName, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>One atlas: its name, its settings file if it has one, and its pictures.</summary>
    public sealed record Group(string Name, string? Settings, List<string> Pictures)
    {
        AtlasSettings? read;

        public AtlasSettings Read(ContentFiles files) => read ??= Settings == null ? new AtlasSettings() : AtlasSettings.Read(Settings, files);
    }

    /// <summary>The instance for the current content folder.</summary>
    public static PictureFolders Current => current is { } known && ReferenceEquals(known.Files, AssetStore.Files) ? known : current = new PictureFolders(AssetStore.Files);

    public ContentFiles Files { get; }
    public IReadOnlyCollection<Group> Groups => groups.Values;

    /// <summary>The files of shapes that SVG pictures share.</summary>
    public IReadOnlyList<string> Shapes { get; }

    /// <summary>Where the build puts the atlases.</summary>
    public string AtlasFolder => field ??= Path.Combine(ContentPacker.CompiledFolder(Files.Folder), ContentPacker.PicturesFolder);

    public string FileOf(Group group) => Path.Combine(AtlasFolder, group.Name.Replace('/', '-') + ".bin");

    public Group GroupOf(string path)
    {
        var own = FolderOf(path);
        for (var folder = own; ; folder = FolderOf(folder))
        {
            if (settingsByFolder.TryGetValue(folder, out var settings))
                return Get(Path.GetFileNameWithoutExtension(settings), settings);
            if (folder.Length == 0)
                return Get(own.Length == 0 ? "pictures" : own, null);
        }
    }

    /// <summary>Opens the atlas that the build packed and registers its sprites. Returns null if it is missing.</summary>
    public AtlasFile? Open(Group group)
    {
        if (opened.TryGetValue(group, out var file))
            return file;
        opened[group] = file = AtlasFile.Open(FileOf(group));
        if (file == null)
            return null;
        var slot = AtlasSlot.Of(group.Name);
        foreach (var entry in file.Entries)
            slot.Add(new Sprite(entry.Info, slot) { Silhouette = entry.Silhouette });
        if (!group.Read(Files).IsLate)
            slot.Open = () => file.Load(group.Name, SpritePages.Common);
        return file;
    }

    /// <summary>Opens the atlas of a picture, unless the picture or the atlas's settings have changed since the build.</summary>
    public AtlasFile? OpenCurrent(string path)
    {
        var group = GroupOf(path);
        return Open(group) is { } file && file.IsCurrent(path, Files.StampOf(path))
            && (group.Settings == null || file.IsCurrent(group.Settings, Files.StampOf(group.Settings))) ? file : null;
    }

    Group Get(string name, string? settings)
    {
        if (!groups.TryGetValue(name, out var group))
            groups[name] = group = new Group(name, settings, []);
        return group;
    }

    static string FolderOf(string path) => path.LastIndexOf('/') is >= 0 and var slash ? path[..slash] : "";
}
