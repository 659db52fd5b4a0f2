using System.IO;

namespace Vantor.Engine;

/// <summary>Knows which atlas each picture of the content folder belongs to.</summary>
sealed class PictureFolders
{
    static PictureFolders? current;

    readonly Dictionary<string, string> settingsByFolder = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, Group> groups = new(StringComparer.OrdinalIgnoreCase);

    public PictureFolders(ContentFiles files)
    {
        Files = files;
        foreach (var path in files.All)
            if (path.EndsWith(AtlasSettings.Ending, StringComparison.OrdinalIgnoreCase)) settingsByFolder[FolderOf(path)] = path;
        foreach (var path in files.All)
            if (Picture.IsPicture(path)) GroupOf(path).Pictures.Add(path);
    }

    /// <summary>One atlas: its name, the text about it if there is one, and its pictures.</summary>
    public sealed record Group(string Name, string? Settings, List<string> Pictures)
    {
        AtlasSettings? read;

        public AtlasSettings Read(string folder) => read ??= Settings == null ? new AtlasSettings() : AtlasSettings.Read(Settings, folder);
    }

    /// <summary>Those of the content folder that the game reads.</summary>
    public static PictureFolders Current => current is { } known && ReferenceEquals(known.Files, AssetStore.Files) ? known : current = new PictureFolders(AssetStore.Files);

    public ContentFiles Files { get; }
    public IReadOnlyCollection<Group> Groups => groups.Values;

    /// <summary>Where the build puts an atlas: beside the content folder.</summary>
    public string FileOf(Group group) => Path.Combine(Files.Folder, "..", "out", "pictures", group.Name.Replace('/', '-') + ".bin");

    public Group GroupOf(string path)
    {
        var own = FolderOf(path);
        for (var folder = own; ; folder = FolderOf(folder))
        {
            if (settingsByFolder.TryGetValue(folder, out var settings)) return Get(Path.GetFileNameWithoutExtension(settings), settings);
            if (folder.Length == 0) return Get(own.Length == 0 ? "pictures" : own, null);
        }
    }

    Group Get(string name, string? settings)
    {
        if (!groups.TryGetValue(name, out var group)) groups[name] = group = new Group(name, settings, []);
        return group;
    }

    static string FolderOf(string path) => path.LastIndexOf('/') is >= 0 and var slash ? path[..slash] : "";
}
