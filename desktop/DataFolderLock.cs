namespace Cloverfold;

/// <summary>Keeps a second game away from the data folder, where it would overwrite what the first one saves.</summary>
static class DataFolderLock
{
    // The system releases the lock when the program ends, however it ends.
    static FileStream held;

    /// <summary>Returns false when another game uses the folder.</summary>
    public static bool TryTake()
    {
        var path = Path.Combine(AppFiles.DataFolder, "running.lock");
        try
        {
            Directory.CreateDirectory(AppFiles.DataFolder);
            held = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A folder that cannot be written is no reason to refuse the game; the player is told when a save fails.
            return e is UnauthorizedAccessException || !File.Exists(path);
        }
        return true;
    }
}
