namespace Vantor.SDK;

/// <summary>Reads text files and checks what the drive allows.</summary>
public static class Files
{
    const string Resources = "/Resources/";

    /// <summary>A text of the content for a path such as "/Resources/help", else a file below the game's data folder. Throws when there is none.</summary>
    public static string LoadFromFile(string filePath)
    {
        if (!filePath.StartsWith(Resources, StringComparison.Ordinal))
            return File.ReadAllText(AppFiles.DataFolder + filePath);
        var asset = AssetStore.Load<TextAsset>(filePath[Resources.Length..]);
        return asset != null ? asset.Text : throw new FileNotFoundException("There is no such text in the content.", filePath);
    }

    /// <summary>Whether the game may write into the folder, or make it.</summary>
    public static bool HasWritePermission(string _directoryPath)
    {
        var existing = NearestFolder(_directoryPath);
        if (existing == null)
            EngineLog.Error($"Parent directory not found, path: {_directoryPath} ");
        return existing != null && AppFiles.CanWrite(existing);
    }

    /// <summary>Checks whether the path's drive has more free bytes than the size. An unknown amount counts as enough.</summary>
    public static void EnoughFreeSpace(long _size, string _path, Action<bool> onComplete)
    {
        if (string.IsNullOrEmpty(_path))
        {
            onComplete(false);
            return;
        }
        var free = AppFiles.FreeSpace(NearestFolder(_path) ?? _path);
        onComplete(free < 0 || free > _size);
    }

    /// <summary>The folder itself or the nearest one above it that exists; null when none does.</summary>
    static string NearestFolder(string path)
    {
        for (path = Path.GetFullPath(path); path != null; path = Path.GetDirectoryName(path))
            if (Directory.Exists(path))
                return path;
        return null;
    }
}
